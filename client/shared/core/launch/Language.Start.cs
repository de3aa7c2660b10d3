namespace Ordovan.Launch;

public static partial class Language
{
    const int NoChoice = -1;

    /// <summary>
    /// Selects the player's saved language, or the system's language if there is none. Without texts for it, English is
    /// used.
    /// </summary>
    public static void Init()
    {
        var saved = Prefs.Get(LanguageKey, NoChoice);
        sysLanguageVersion = (LanguageType)(saved != NoChoice ? saved : GetSystemLanguage());
        LanguageVersion = GetLocalLanguagePath(sysLanguageVersion);
        Log.Warning(
            $"current language version : {LanguageVersion} languageCode = {saved} sysLanguageVersion = {sysLanguageVersion}"
        );
        Load(sysLanguageVersion);
    }

    /// <summary>
    /// Returns the number of the system's language, of English if it is unknown, or -1 after an error.
    /// </summary>
    public static int GetSystemLanguage()
    {
        try
        {
            return GetAndroidLanguge(AndroidJavaBridge.CallStaticResult<string>(MethodDefine.GET_SYSTEMLANGUAGE, ""));
        }
        catch (Exception fault)
        {
            Log.Error(fault, "Language::GetCurrentLanguage");
            return NoChoice;
        }
    }

    /// <summary>Loads the launcher's own texts.</summary>
    public static void Load(LanguageType type)
    {
        var language = GetLocalLanguagePath(type);
        if (Assets.Load<TextAsset>(LocalDefine.Config + language) is not { } words)
        {
            Log.Error($"Language::Load lan = {language} failed.");
            return;
        }
        LaunchInfo.ClearWords();
        LaunchInfo.SetWordsInfo(words.Text);
        Assets.Unload(words);
    }

    /// <summary>
    /// Saves the player's new language, and changes <see cref="LanguageVersion"/> to it. The caller must then restart
    /// the game, because texts that are already loaded don't change. Returns false if it is already the current
    /// language.
    /// </summary>
    public static bool SetLanguageType(int language)
    {
        if (language == (int)LanguageVersion)
            return false;
        Prefs.Set(LanguageKey, language);
        LanguageVersion = (LanguageType)language;
        DelegateProxy.Instance.SetBillingLanguage(language);
        return true;
    }
}

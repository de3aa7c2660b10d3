namespace Ordovan.GameLogic.UI;

/// <summary>
/// The choice of the client's language, in the settings and on the login screen. Choosing a language restarts the game.
/// </summary>
public sealed class LanguageSetSubUI(SceneObject? go) : ISubUI(go)
{
    [Child("ChooseScroll")]
    LoopVerticalScrollRect mLanguageScroll = null!;

    [Child("shade")]
    CButton mMaskBtn = null!;

    public override void OnStart()
    {
        base.OnStart();
        mLanguageScroll.SetCellClass<LanguageItemCell>();
        mLanguageScroll.On<int>(LanguageItemCell.OnChooseLanguage, OnChoose);
        mMaskBtn.Clicked.Add(Close);
    }

    /// <summary>Shows the languages that the server offers, without those that this client doesn't know.</summary>
    public override void Open(VarStore? store = null)
    {
        base.Open(store);
        var languages = Config
            .LanguageInfo.Where(static entry => Enum.IsDefined(typeof(LanguageType), entry.Value))
            .Select(static entry => new LanguageItemCellData(entry.Key, entry.Value))
            .ToList();
        if (languages.Count == 0)
            Close();
        else
            mLanguageScroll.Fill(languages);
    }

    void OnChoose(int language)
    {
        if (language == (int)Language.LanguageVersion)
            Close();
        else if (LaunchInfo.bWin)
            ChangeLanguage(language);
        else
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("SystemSettingPanel001"), // "The game restarts in the new language. Continue?"
                MessageBoxType.OK_CANCEL,
                _ => ChangeLanguage(language),
                titleContent: "SystemSettingLanguage"
            );
    }

    void ChangeLanguage(int language) =>
        Unsaved.Leave(() =>
        {
            SetLanguage(language);
            Close();
        });

    /// <summary>
    /// Changes the language and restarts the game. Does nothing if it is already the current language.
    /// </summary>
    public void SetLanguage(int language)
    {
        if (!Language.SetLanguageType(language))
            return;
        Helper.Sdk.InitSdk.SetPlatformLanguage(language);
        App.Instance.ResetApp();
    }
}

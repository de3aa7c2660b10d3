namespace Ordovan.GameLogic.UI;

/// <summary>
/// The choice of the client's language, in the settings and on the login screen. Choosing a language restarts the game.
/// </summary>
public sealed class LanguageSetSubUI(SceneObject? go) : ISubUI(go)
{
    LoopVerticalScrollRect? mLanguageScroll;
    CButton? mMaskBtn;

    public override void OnStart()
    {
        base.OnStart();
        mLanguageScroll = GetChild<LoopVerticalScrollRect>("ChooseScroll");
        mLanguageScroll?.SetCellClass<LanguageItemCell>();
        mLanguageScroll?.On(LanguageItemCell.OnChooseLanguage, OnChoose);
        mMaskBtn = GetChild<CButton>("shade");
        mMaskBtn?.Clicked.Add(Close);
    }

    /// <summary>Shows the languages that the server offers.</summary>
    public override void Open(VarStore? store = null)
    {
        base.Open(store);
        var languages = Config
            .LanguageInfo.Where(static entry => Enum.IsDefined(typeof(LanguageType), entry.Value))
            .Select(static entry => new LanguageItemCellData(entry.Key, entry.Value))
            .ToList();
        if (languages.Count == 0)
        {
            Close();
            return;
        }
        mLanguageScroll?.ClearCells();
        mLanguageScroll?.Fill(languages);
    }

    public override void OnDestroy()
    {
        mMaskBtn?.Clicked.Remove(Close);
        base.OnDestroy();
    }

    void OnChoose(VarStore arguments)
    {
        // Read the language now, because the message box calls back later, when the event data is no longer valid.
        var language = arguments.GetInt(0);
        if (language == (int)Language.LanguageVersion)
            Close();
        else if (LaunchInfo.bWin)
            ChangeLanguage(language);
        else
            // "The game restarts in the new language. Continue?"
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("SystemSettingPanel001"), MessageBoxType.OK_CANCEL, _ =>
                ChangeLanguage(language)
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
        if (!Config.bInternational || !Language.SetLanguageType(language))
            return;
        Helper.Sdk.InitSdk.SetPlatformLanguage(language);
        App.Instance.ResetApp();
    }
}

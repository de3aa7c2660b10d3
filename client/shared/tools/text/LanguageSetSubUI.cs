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
        var offered = Config
            .LanguageInfo.Where(static entry => Enum.IsDefined(typeof(LanguageType), entry.Value))
            .Select(static entry => new LanguageItemCellData(entry.Key, entry.Value))
            .ToList();
        if (offered.Count == 0)
        {
            Close();
            return;
        }
        mLanguageScroll?.ClearCells();
        mLanguageScroll?.SetObjectsToFill(offered);
        mLanguageScroll?.RefillCells();
    }

    public override void OnDestroy()
    {
        mMaskBtn?.Clicked.Remove(Close);
        base.OnDestroy();
    }

    void OnChoose(VarStore chosen)
    {
        // Read the language now, because the message box calls back later, when the event data is no longer valid.
        var language = chosen.GetInt(0);
        if (language == (int)Language.LanguageVersion)
            Close();
        else if (LaunchInfo.bWin)
            Change(language);
        else
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("SystemSettingPanel001"), MessageBoxType.OK_CANCEL, _ =>
                Change(language)
            );
    }

    void Change(int language) =>
        Unsaved.Leave(() =>
        {
            SetLanguage(language);
            Close();
        });

    public void SetLanguage(int language)
    {
        if (!Config.bInternational || !Language.SetLanguageType(language))
            return;
        Helper.Sdk.InitSdk.SetPlatformLanguage(language);
        App.Instance.ResetApp();
    }
}

/// <summary>A language that the player can choose.</summary>
/// <param name="LanguageName">The name of the language type, as the server writes it.</param>
public sealed record LanguageItemCellData(int LanguageType, string LanguageName);

[Layout("LanguageItemCell")]
public sealed class LanguageItemCell : ScrollCellBase
{
    public const int OnChooseLanguage = 10001;

    [Child("LanguageItem/Text")]
    CText mLanguageName = null!;

    [Child("LanguageItem")]
    CButton mChooseBtn = null!;

    [Child("LanguageItem/Present")]
    SceneObject mPresent = null!;

    public override void Init()
    {
        base.Init();
        mChooseBtn.Clicked.Add(OnClick);
    }

    /// <summary>
    /// Shows the name of the language, followed by its name in that language, such as "German (Deutsch)". The current
    /// language is marked.
    /// </summary>
    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not LanguageItemCellData data)
            return;
        var language = Enum.Parse<LanguageType>(data.LanguageName);
        var localName = NameIn(Language.LanguageVersion);
        var ownName = NameIn(language);
        mLanguageName.text = localName == ownName ? localName : $"{localName} ({ownName})";
        mPresent.SetActive(language == Language.LanguageVersion);

        string NameIn(LanguageType language) =>
            API.Text.GetUIString($"SystemSettingLanguage{(int)language}_{data.LanguageName}");
    }

    public override void Destroy()
    {
        mChooseBtn.Clicked.Remove(OnClick);
        base.Destroy();
    }

    void OnClick()
    {
        if (m_data is LanguageItemCellData data)
            Raise(OnChooseLanguage, data.LanguageType);
    }
}

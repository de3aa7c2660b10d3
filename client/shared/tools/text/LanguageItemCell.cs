namespace Ordovan.GameLogic.UI;

/// <summary>A language that the player can choose.</summary>
/// <param name="LanguageName">The name of the language type, as the server writes it.</param>
public sealed record LanguageItemCellData(int LanguageType, string LanguageName);

/// <summary>A language in the list.</summary>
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
    /// Shows the name of the language, followed by its name in that language if this differs, such as "German
    /// (Deutsch)". The current language is marked.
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

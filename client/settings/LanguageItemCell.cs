namespace Ordovan.GameLogic.UI;

/// <summary>A language that the player can choose.</summary>
/// <param name="LanguageName">The name of the language type, as the server writes it.</param>
public sealed record LanguageItemCellData(int LanguageType, string LanguageName);

/// <summary>A language in the list.</summary>
[Layout("LanguageItemCell")]
public sealed class LanguageItemCell : ScrollCellBase
{
    /// <summary>Raised with the number of the language that was clicked.</summary>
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
        var localName = GetName(language, Language.LanguageVersion);
        var ownName = GetName(language, language);
        mLanguageName.text = localName == ownName ? localName : $"{localName} ({ownName})";
        mPresent.SetActive(language == Language.LanguageVersion);
    }

    /// <summary>Returns the name that a language has in another one, or in itself.</summary>
    public static string GetName(LanguageType language, LanguageType inLanguage) =>
        API.Text.GetUIString($"SystemSettingLanguage{inLanguage:D}_{language}");

    void OnClick()
    {
        if (m_data is LanguageItemCellData data)
            Raise(OnChooseLanguage, data.LanguageType);
    }
}

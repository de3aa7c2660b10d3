/*
 * Checks how the game finds its language and what depends on it. The first tests go from a locale
 * or the environment variables of the system to a language, the later ones from a language to the
 * form of searches, numbers and dates. The language is static state, so the test of numbers sets
 * it before it loads paths and texts.
 */
using ClientTests.Tools;
using Common;
using Engine;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Xml.Serializer;
using Xunit;
using static Ordovan.Launch.Language;

namespace ClientTests.Core;

/// <summary>
/// Tests of the languages of the system and of the game, and of how each one writes numbers and dates.
/// </summary>
public sealed class LanguageTests : ToolsTest
{
    /// <summary>
    /// A language without a name in the enum would be printed as its number, and one without a row
    /// in the table would give null, so either gap fails here.
    /// </summary>
    [Fact]
    public void Languages_have_the_same_number_and_name_in_all_lists() =>
        Assert.All(Common.Languages.All, static language =>
            Assert.Equal(
                (language.Name, language.Name),
                (
                    $"{(LanguageType)language.Number}",
                    Tables.Get<DlanguageSer>()?.GetBynationid(language.Number)?.nationname
                )
            )
        );

    /// <summary>
    /// A script in the locale outranks the region: zh-Hans-HK is simplified although zh_HK is
    /// traditional. An unknown language gives null, and its number then falls back to English.
    /// </summary>
    [Theory]
    [InlineData("pt_BR", LanguageType.Portugal)]
    [InlineData("es_MX", LanguageType.Spain)]
    [InlineData("fa_IR", LanguageType.Persian)]
    [InlineData("de", LanguageType.Germany)]
    [InlineData("zh_HK", LanguageType.ChinaZh_Hant)]
    [InlineData("zh-Hant-US", LanguageType.ChinaZh_Hant)]
    [InlineData("zh-Hans-HK", LanguageType.China)]
    [InlineData("zh_SG", LanguageType.China)]
    [InlineData("pl_PL", null)]
    public void Each_region_reads_its_language(string locale, LanguageType? language)
    {
        Assert.Equal(language, OfLocale(locale));
        Assert.Equal((int)(language ?? LanguageType.English), GetAndroidLanguge(locale));
    }

    /// <summary>
    /// LANGUAGE may list several languages and comes before LANG, whose encoding is cut off. The
    /// locale C means no language at all, even if LANGUAGE names one. The lookup adds "=" to the
    /// name, so that LANG doesn't match LANGUAGE.
    /// </summary>
    [Theory]
    [InlineData("LANG=en_US.UTF-8 LC_ALL=pt_BR.UTF-8", "pt_BR")]
    [InlineData("LC_MESSAGES=tr_TR", "tr_TR")]
    [InlineData("LANG=de_AT.UTF-8 LANGUAGE=pl:fr_CA", "pl,fr_CA,de_AT")]
    [InlineData("LANG=C.UTF-8", "")]
    [InlineData("LC_ALL=C LANGUAGE=de", "")]
    [InlineData("", "")]
    public void The_system_tells_its_languages_in_variables(string variables, string languages) =>
        Assert.Equal(
            languages,
            string.Join(
                ',',
                SystemLanguages.Of(name =>
                    Array.Find(variables.Split(' '), variable => variable.StartsWith(name + "="))?[(name.Length + 1)..]
                )
            )
        );

    /// <summary>
    /// Each pair is compared as a whole and as part of a longer text. Letters that differ only in
    /// case, width or keyboard variant count as equal, and an invisible joiner is ignored, but
    /// "Anne" and "Änne" stay different names.
    /// </summary>
    [Theory]
    [InlineData("ışık", "IŞIK", true)]
    [InlineData("ALİ", "ali", true)]
    [InlineData("علي", "علی", true)]
    [InlineData("میخانه", "می\u200Cخانه", true)]
    [InlineData("Änne", "ÄNNE", true)]
    [InlineData("ａｎｎａ", "Anna", true)]
    [InlineData("Anne", "Änne", false)]
    public void Searches_ignore_case_and_differences_between_keyboards(string typed, string name, bool same) =>
        Assert.Equal((same, same), (TypedText.AreEqual(typed, name), TypedText.Contains($"The {name}s", typed)));

    /// <summary>
    /// Short amounts are cut, not rounded: Japanese counts in units of 10,000, so 1,234,567 is
    /// 123.4567 units and reads 123.4万. The Persian row also expects the date in the Persian
    /// calendar.
    /// </summary>
    [Theory]
    [InlineData(LanguageType.English, "12.5k 1.2m 7,654,321 0.25 5% 7.5% 2023-11-14")]
    [InlineData(LanguageType.Germany, "12,5k 1,2 Mio 7.654.321 0,25 5 % 7,5 % 14.11.2023")]
    [InlineData(LanguageType.Turkey, "12,5K 1,2 Mn 7.654.321 0,25 %5 %7,5 14.11.2023")]
    [InlineData(LanguageType.Japan, "1.2万 123.4万 7,654,321 0.25 5% 7.5% 2023/11/14")]
    [InlineData(LanguageType.Persian, "12.5K 1.2M 7,654,321 0.25 5% 7.5% 1402/08/23")]
    public void Numbers_and_dates_read_as_the_language_writes_them(LanguageType language, string expected)
    {
        LanguageVersion = language;
        ResourceDefine.InitAllPath();
        LoadTexts();
        // No-break spaces become plain ones, so that the expected texts stay readable.
        Assert.Equal(
            expected,
            string.Join(
                    ' ',
                    Wording.Amount(12_500),
                    Wording.Amount(1_234_567),
                    Wording.FullAmount(7_654_321),
                    Wording.Decimal(0.25),
                    Wording.Percent(5),
                    Wording.Percent(7.5),
                    DateOf(new(2023, 11, 14))
                )
                .Replace('\u00A0', ' ')
        );
        Assert.Contains($">{Wording.FullAmount(7_654_321)}<", API.Text.GetUIString("StaticsFontColorRed", 7_654_321));
        // A whole number gets separators when it is put into a text, but a float doesn't: 9500f
        // stays 9500.
        Assert.Contains(">9500<", API.Text.GetUIString("StaticsFontColorRed", 9500f));
    }
}

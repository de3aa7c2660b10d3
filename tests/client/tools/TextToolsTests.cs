/*
 * Checks the helpers that turn numbers, dates and raw strings into what players read, and the
 * filter for names and chat. The base class creates the managers and loads the tables, and the
 * constructor then loads the texts. Most tests call several helpers at once and compare the
 * results with a list in the same order, so an entry added to one list needs its partner in the
 * other. Language.LanguageVersion is shared state: tests that change it do so just before the
 * calls that depend on it.
 */
using Common;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Xunit;
using Language = Ordovan.Launch.Language;

namespace ClientTests.Tools;

/// <summary>Tests of texts that windows build from numbers, and of the names that players choose.</summary>
public sealed class TextToolsTests : ToolsTest
{
    public TextToolsTests() => LoadTexts();

    [Fact]
    public void Amounts_and_times_are_short()
    {
        var tools = API.Tools;
        var ui = API.UITools;
        // Amounts are cut, not rounded, to one decimal: 1550 gives 1.5k and 999,999 gives 999.9k,
        // not 1m. A negative amount stays as it is, and force shortens even an amount below 1000.
        Same(
            ["999", "1k", "1.5k", "999.9k", "1m", "2.5b", "4.5b", "19.9m", "-5000", "0.5k"],
            [
                .. new long[]
                {
                    999,
                    1000,
                    1550,
                    999_999,
                    1_000_000,
                    2_500_000_000,
                    4_500_000_000,
                    19_999_999,
                    -5000,
                }.Select(n => tools.CurrencyToString(n, force: false)),
                tools.CurrencyToString(500, force: true),
            ]
        );
        // 90061 is 86400 + 3600 + 60 + 1, one of each unit. Zero still gives a text, but a
        // negative time gives an empty one.
        SameTimes(
            ["1 d 1 h 1 min 1 s", "1 min 0 s", "0 s", ""],
            [.. new[] { 90061, 60, 0, -90 }.Select(n => ui.GetTimeContent1(n))]
        );
        // At most two units are shown and a unit that is zero is left out, so 7200 is "2 h". The
        // 30 seconds become a full minute instead of vanishing.
        SameTimes(
            ["1 d", "1 d 1 h", "2 h", "2 h 1 min", "1 min"],
            [.. new[] { 86_400, 90000, 7200, 7260, 30 }.Select(n => ui.GetTimeContent2(n))]
        );
        SameTimes(
            ["1 d 8 h", "2 h 1 min", "5 min 30 s", "20 s"],
            [.. new[] { 115_200, 7265, 330, 20 }.Select(n => Wording.PreciseDuration(n))]
        );
        // The sign survives the remainder: -90 % 60 is -30 in C#, hence "-30 s".
        SameTimes(["1 d 1 h 0 min", "-30 s"], [.. new[] { 90000, -90 }.Select(n => ui.GetTimeContent4(n))]);
        SameTimes(
            ["01 h 02 min 05 s", "01 min 05 s", "1 y 0 d 0 h 0 min 0 s"],
            [ui.GetTimeContent5(3725), ui.GetTimeContent5(65), tools.ConvertSecondToDate(365 * 86400)]
        );
        // Chinese counts in steps of ten thousand, so the units change at 10^4 and 10^8. The
        // switch comes last because the amounts above expect k, m and b.
        Language.LanguageVersion = Language.LanguageType.China;
        Same(
            ["9999", "1 × 10k", "1.2 × 100M"],
            [.. new[] { 9999, 10000, 123_456_789 }.Select(n => tools.CurrencyToString(n, force: false))]
        );
    }

    [Fact]
    public void Dates_are_those_of_the_server()
    {
        var ui = API.UITools;
        // Dates are days since 30 December 1899, with the time as a fraction: noon adds 0.5. Days
        // that don't exist give 0, such as 29 February 1900, which was no leap year, and 31 April.
        Assert.Equal(
            [0, 2, 36585.5, 25569, 0, 0],
            [
                ui.date_from_tm(1899, 12, 30, 0, 0, 0),
                ui.date_from_tm(1900, 1, 1, 0, 0, 0),
                ui.date_from_tm(2000, 2, 29, 12, 0, 0),
                ui.date_from_tm(1970, 1, 1, 0, 0, 0),
                ui.date_from_tm(1900, 2, 29, 0, 0, 0),
                ui.date_from_tm(2023, 4, 31, 0, 0, 0),
            ]
        );
        const long eveningThere = 16 * 3600; // midnight on the server's calendar
        // CompareTime is true when its two times fall on different days. 16:00 UTC is midnight
        // eight hours further east, so one second before it is another day there, while five
        // seconds after it is the same day.
        Assert.True(
            API.Tools.CompareTime(eveningThere, eveningThere - 1)
                && !API.Tools.CompareTime(eveningThere + 5, eveningThere)
        );
    }

    [Fact]
    public void Names_and_published_texts_are_checked()
    {
        API.Text.FilterList.AddRange(["88", "9000", "abc"]);
        var filter = API.mFilterManager;
        // In the game's table, the limit for names is 16, and a name must be shorter. An ideograph counts as two
        // letters.
        Assert.Equal(
            [FilterManager.Empty, FilterManager.TooLong, FilterManager.Acceptable, FilterManager.Filtered],
            [
                filter.GetFilterType(""),
                filter.GetFilterType("王王王王王王王王"),
                filter.GetFilterType("王王王王王王王k"),
                filter.GetFilterType("xabcx"),
            ]
        );
        // A name that is cut to the allowed length must pass the check, too. An emoji is never cut in half.
        foreach (
            var (typed, kept) in new[]
            {
                ("Maximilian the Great", "Maximilian the"),
                ("Maximilian Otto", "Maximilian Otto"),
                ("Maximilian Max\U0001F451", "Maximilian Max"),
                ("王王王王王王王王", "王王王王王王王"),
            }
        )
        {
            var name = typed;
            filter.SubStringByMax(ref name);
            // The cut can leave a space at the end: the first 15 letters of "Maximilian the Great"
            // are "Maximilian the ". The emoji takes two chars, which would make 16, so it goes as
            // a whole.
            Assert.Equal((kept, FilterManager.Acceptable), (name.Trim(), filter.GetFilterType(name.Trim())));
        }
        // A listed word is replaced even inside another word, but the 88 in "88,120" is kept as
        // part of a coordinate. With the flag, the coordinate also gets the mark U+0003 in front.
        // The escape takes exactly four digits, so the 88 after it is text.
        Same(
            ["meet at 88,120", "_ is rude", "x_x", "_,10", "at \u000388,120"],
            [
                filter.FilterWords("meet at 88,120", "_", autoAddNoFilterFlag: false),
                filter.FilterWords("88 is rude", "_", autoAddNoFilterFlag: false),
                filter.FilterWords("xabcx", "_", autoAddNoFilterFlag: false),
                filter.FilterWords("9000,10", "_", autoAddNoFilterFlag: false),
                filter.FilterWords("at 88,120", "_", autoAddNoFilterFlag: true),
            ]
        );
    }

    [Fact]
    public void Rich_texts_show_emoji_and_mark_places()
    {
        var ui = API.UITools;
        // Brackets that name no emoji stay as typed, and both coordinates are marked, not just the
        // first. The translation key takes every second letter of its input.
        Same(
            ["<quad name=bqrep size=30 width=1 />![hello][]", "hi", "\u00031,2 and \u00031,2", "acegik", "Wonder"],
            [
                ui.GetEmojiText("[bqrep]![hello][]"),
                ui.GetUnEmojiText("h<quad name=a size=30 width=1 />i"),
                API.Tools.ConvertCoordContent("1,2 and 1,2")!,
                ui.GetTranslationKey("abcdefghijkl"),
                ui.GetBuildName(CityType.CONF_CITY_TYPE_WONDER_3),
            ]
        );
        // The spaces around the text let 0.7 match at its start or end too, and rule out a longer
        // number such as 0.70000005.
        Assert.Contains(" 0.7 ", " " + API.Text.GetUIString("UIStrWan", 0.70000005f) + " ");
        Assert.Equal((8, 6), (ui.GetStrLength("王王王ab"), ui.CheckWordsIsFull("王王王ab", limit: 10)));
    }

    /// <summary>Some languages use bracket characters of their own.</summary>
    [Fact]
    public void A_talents_next_level_in_brackets_is_cut_off_in_all_languages()
    {
        foreach (var language in Common.Languages.All)
        {
            Language.LanguageVersion = (Language.LanguageType)language.Number;
            LoadTexts();
            var effect = API.Text.GetUIString("PointProp101_1_Desc");
            var now = Wording.BeforeBrackets(effect);
            Assert.Equal((true, true, false), (effect.Contains("+9"), now.Contains("+4"), now.Contains("+9")));
        }
    }

    [Fact]
    public void One_value_holds_a_text_for_each_language()
    {
        var texts = API.StringHelper;
        // Entries are separated by "#" and hold a language, a text and a number. Japan has no
        // entry and gets the English one. A value without a matching or English entry comes back
        // whole.
        const string server = "cn=X=1#en=A=0#ko=K";
        Same(
            ["A", "K", "cn=X", "0", "1", "3"],
            [
                texts.ResolveMoreLanguage(Language.LanguageType.Japan, server),
                texts.ResolveMoreLanguage(Language.LanguageType.Korea, server),
                texts.ResolveMoreLanguage(Language.LanguageType.Korea, "cn=X"),
                texts.ResolveMoreRecomend(Language.LanguageType.English, server),
                texts.ResolveMoreRecomend(Language.LanguageType.China, server),
                texts.ResolveServerType("ServerType=2#ServerType=3"),
            ]
        );
        // The key 1 occurs twice, and its first value, 5, is kept.
        Assert.Equal(
            [(1, 5), (2, 7)],
            texts.SplitDict("1:5;2:7;1:9", ';', ':').Select(entry => (entry.Key, entry.Value))
        );
        // The replacements run one after the other: "a" to "b" turns "aab" into "bbb", which
        // leaves no "ab" for the second pair.
        Assert.Equal("bbb", texts.Replace("aab", ["a", "ab"], ["b", "c"]));
        Assert.Equal("1.5/x/12", texts.StringBuilder(1.5f, "/x/", null, 12f));
    }

    static void Same(string[] expected, string[] found) => Assert.Equal(expected, found);

    /// <summary>Compares texts with times. A time contains non-breaking spaces, so that it stays on one line.</summary>
    static void SameTimes(string[] expected, string[] found) =>
        Same(Array.ConvertAll(expected, static time => time.Replace(' ', '\u00A0')), found);
}

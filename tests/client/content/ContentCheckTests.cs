/*
 * Damages a private copy of the content in many places, builds it once and looks for an error line
 * for each mistake. CopyContent fills a temporary folder, then MakeMistakes and
 * RenameTextKeysUsedByCode change its files and return the place and reason of each expected
 * error. BuildWithErrors runs the build steps with the error output redirected and returns what
 * they have written. The copying has to come first and the build last.
 */
using ContentTool;
using ContentTool.Tables;
using ContentTool.Texts;
using TestKit;
using Xunit;

namespace ClientTests.Content;

/// <summary>
/// Tests that put mistakes into a copy of the real content. Each must stop the build with an error line of its own.
/// </summary>
public sealed class ContentCheckTests : ClientTest
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly string content;
    /// <summary>
    /// Console.Error is shared by the whole process, so the writer found at the start is kept here
    /// and put back in Dispose.
    /// </summary>
    readonly TextWriter console = Console.Error;

    public ContentCheckTests() => content = Path.Combine(folder, "content");

    public override void Dispose()
    {
        Console.SetError(console);
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    /// <summary>
    /// Each entry replaces the first place where OldText stands in File, and Reason must be part of
    /// the error line. No entry adds or removes a line break; otherwise the line numbers already
    /// noted for the same file would be wrong. OldText has to be long enough to hit the intended
    /// place first.
    /// </summary>
    static readonly (string File, string OldText, string NewText, string Reason)[] mistakes =
    [
        ("tables/rewards/Reward.xml", "Copper:500", "Coper:500", "there is no"),
        (
            "tables/city/InnerCityBuild.xml",
            "BuildName=\"Build_Castle\"",
            "BuildName=\"Build_Castel\"",
            "UiString has no text \"Build_Castel\""
        ),
        ("tables/city/InnerCityChunk.xml", "ChunkID=\"2\"", "ChunkID=\"1\"", "ChunkID+CityType 1,  stands twice"),
        (
            "tables/city/InnerCityChunk.xml",
            "ChunkID=\"28\" CityType=\"1\"",
            "ChunkID=\"29\" CityType=\"1\"",
            "ChunkID 29 lies only in one kind of city"
        ),
        ("tables/city/InnerCityLevelup.xml", "Level=\"3\"", "Level=\"9\"", "Level 9 follows 2"),
        ("tables/heroes/Hero.xml", "Color=\"4\"", "Colour=\"4\"", "no column \"Colour\""),
        ("tables/taxation/Taxation.xml", "TaxationCount=\"400\"", "TaxationCount=\"4OO\"", "\"4OO\" is no Int32"),
        ("tables/tasks/TaskMain.xml", "TotalCount=\"50\"", "TotalCount=\"fifty\"", "\"fifty\" is no value"),
        ("tables/tasks/TaskMain.xml", "CriteriaType=\"14\"", "CriteriaType=\"99\"", "no task asks for 99"),
        ("tables/gameconfig/GameConfig.xml", "ID=\"NoticeCanFreeTime\"", "ID=\"FreeTime\"", "ID FreeTime stands twice"),
        (
            "layouts/profile/ChangePortraitPanel.ui",
            "cell=PortraitTopCell",
            "cell=PortraitTopCel",
            "no cell layout \"PortraitTopCel\""
        ),
        ("layouts/armies/ArmyPanel.ui", "btn.help", "btn.hepl", "no style 'btn.hepl'"),
        ("layouts/city/RenameCityPanel.ui", "btn.close", "btn.close \"End\"", "nothing here reads 'text=End'"),
        (
            "layouts/city/FreeTaxationPanel.ui",
            "types=RED_TYPE_TAXTION",
            "types=TaxRedPoint",
            "No red point is called TaxRedPoint"
        ),
        ("layouts/trade/BoursePanel.ui", "Title=@UI_Trade_Own", "Titel=@UI_Trade_Own", "no child 'Titel'"),
        ("layouts/armies/RecruitPanel.ui", "art=Squad_1", "art=UI_Round", "no recipe for the art \"UI_Round\""),
        ("art/items.art", "tables/items/CapitalIcon.xml", "tables/CapitalIcon.xml", "there is no table"),
        ("texts/UiString/common.tsv", "UIStrWan\t\t{0}", "UIStrWan\t\t{1}", "placeholders"),
        (
            "translations/Portugal/UiString/common.tsv",
            "UIRedeployCD\tWait {0}\tEspere {0}",
            "UIRedeployCD\tWait {0}\tEspere",
            "placeholders"
        ),
        ("texts/UiString/common.tsv", "\t取消\t", "\t\t", "China: \"UICancel\" has no text"),
        (
            "schema/relations.tsv",
            "CastleNotice\ttext UiString",
            "CastleNotice\ttext SystemString",
            "looks for its texts in UiString, not in SystemString"
        ),
        ("texts/UiString/eras.tsv", "\nEra1\t", "\nEra0\t", "\"Era0\" stands twice"),
    ];

    [Fact]
    public void Each_mistake_in_the_content_is_reported_with_its_line()
    {
        CopyContent();
        // Both methods are iterators and change files only while they are read. Collecting their
        // results in a list runs them to the end before the build starts.
        List<(string Place, string Reason)> expected = [.. MakeMistakes(), .. RenameTextKeysUsedByCode()];
        var errors = BuildWithErrors();
        var lines = errors.Split('\n');
        // The place and the reason must be in the same line of the output, so an error with the
        // right words at a wrong line does not count.
        foreach (var (place, reason) in expected)
            Assert.True(
                Array.Exists(lines, line => line.StartsWith(place) && line.Contains(reason)),
                $"{place} {reason}\nis not in\n{errors}"
            );
    }

    /// <summary>
    /// The later steps overwrite files, so they must work on this copy and never on the content of
    /// the repository.
    /// </summary>
    void CopyContent()
    {
        foreach (var part in new string[] { "tables", "texts", "translations", "schema", "layouts", "art" })
            Copy(Path.Combine(GameData.Root, "content", part), Path.Combine(content, part));
        File.Copy(Path.Combine(GameData.Root, "content/first.txt"), Path.Combine(content, "first.txt"));
    }

    /// <summary>Puts all mistakes into the copied content. Returns the file, line and reason of each.</summary>
    IEnumerable<(string Place, string Reason)> MakeMistakes()
    {
        foreach (var (file, oldText, newText, reason) in mistakes)
        {
            // The file is read anew for each entry, so several mistakes in one file, as in
            // TaskMain.xml, add up.
            var path = Path.Combine(content, file);
            var text = File.ReadAllText(path);
            var start = text.IndexOf(oldText, StringComparison.Ordinal);
            // When the content changes and an old text disappears, the test stops here with the
            // name of the file, and the entry needs a new text to replace.
            Assert.True(start >= 0, $"{file} no longer holds {oldText}");
            File.WriteAllText(path, text[..start] + newText + text[(start + oldText.Length)..]);
            // An old text such as "\nEra1\t" starts with the break that ends the line before, so
            // the count has to begin one letter later to name the changed line.
            var firstLetter = oldText[0] == '\n' ? start + 1 : start;
            var line = text[..firstLetter].Count(static letter => letter == '\n') + 1;
            yield return ($"{path}({line})", reason);
        }
    }

    /// <summary>Renames a text key that the code names in full, and one of which it only names the beginning.</summary>
    IEnumerable<(string Place, string Reason)> RenameTextKeysUsedByCode()
    {
        foreach (
            var (file, key) in new[] { ("armies.tsv", "UIChooseArmy36"), ("worldmap.tsv", "UI_BigTreasureAvailable") }
        )
        {
            var path = Path.Combine(content, "texts/UiString", file);
            // The key is replaced wherever it stands, also inside longer keys, so UIChooseArmy36
            // becomes GoneUIChooseArmy36 and nothing with the old beginning is left.
            File.WriteAllText(path, File.ReadAllText(path).Replace(key, "Gone" + key));
            yield return ($"{Path.Combine(folder, "client")}(1)", $"UiString has no text \"{key}");
        }
    }

    string BuildWithErrors()
    {
        var errors = new StringWriter();
        // The output is redirected before the build is created, so its messages are caught from
        // the start.
        Console.SetError(errors);
        using var build = new Build(content, Path.Combine(folder, "data"));
        // The four steps share one run, so a mistake found by an early step must not keep the
        // later ones from reporting theirs.
        Assert.False(build.Run([new TextsStep(), new TablesStep(), new LayoutsStep(), new ArtStep()]));
        return errors.ToString();
    }

    static void Copy(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            // The path relative to the source keeps the subfolders. Their folders are created
            // before copying, because File.Copy does not create them.
            var target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
    }
}

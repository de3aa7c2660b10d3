/*
 * Builds a small content folder with only the texts step, then checks the file written for
 * Portugal and the report. Portugal has no column in the main table, so its texts come from the
 * translations folder.
 */
using ContentTool;
using ContentTool.Texts;
using Xunit;

namespace ClientTests.Content;

public sealed class TranslationsTests : ClientTest
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public override void Dispose()
    {
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    [Fact]
    public void Missing_and_unusable_translations_fall_back_to_English_and_are_counted()
    {
        // Each key is one case. Reworded has a changed English text but the same {0}, so its old
        // translation is kept. OtherPlaces now needs {1}, which the translation lacks, so English
        // is used. Both count as older, New as missing and Gone as a key that no longer exists.
        Write(
            "texts/UiString/a.tsv",
            "key\tcomment\tEnglish\tChina\tGermany",
            "Same\t\tYes\t是\tJa",
            "Reworded\t\tGo {0}!\t走{0}\tLos, {0}!",
            "OtherPlaces\t\tWait {0} {1}\t等{0}{1}\tWarte {0} {1}",
            "New\t\tNo\t否\tNein"
        );
        Write("translations/languages.tsv", "in\tEnglish", "English\tEnglish");
        Write(
            "translations/Portugal/UiString/b.tsv",
            "key\tEnglish\tPortugal",
            "Same\tYes\tSim",
            "Reworded\tGo {0}\tVá, {0}",
            "OtherPlaces\tWait {0}\tEspere {0}",
            "Gone\tGone\tSumiu"
        );

        // The block disposes the build before its output is read.
        using (var build = new Build(Path.Combine(folder, "content"), Path.Combine(folder, "data")))
            Assert.True(build.Run([new TextsStep()]));

        Assert.Equal(
            ["Same=Sim", "Reworded=Vá, {0}", "OtherPlaces=Wait {0} {1}", "New=No"],
            File.ReadAllLines(Path.Combine(folder, "data/Languages/Portugal/Language/UiString"))
                .Where(static line => !line.StartsWith("SystemSetting"))
        );
        Assert.Contains(
            "texts in Portugal: 1 missing, 2 made from an older English text, 1 whose key is gone (Gone)",
            File.ReadAllLines(Path.Combine(folder, "data", Translations.Report))
        );
    }

    void Write(string name, params string[] lines)
    {
        var path = Path.Combine(folder, "content", name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllLines(path, lines);
    }
}

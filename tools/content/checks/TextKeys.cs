/*
 * Adds the text before the first tab of each row to build.Texts, skipping the header, empty rows
 * and those beginning with #.
 */
namespace ContentTool.Checks;

/// <summary>Lists the text keys that layouts may show.</summary>
sealed class TextKeys : IStep
{
    public void Run(Build build)
    {
        foreach (var file in build.Files("texts", "*.tsv"))
        {
            var line = 0;
            foreach (var row in File.ReadLines(file))
                if (++line > 1 && row.Length > 0 && row[0] != '#') build.Texts.Add(row.Split('\t', 2)[0], file, line);
        }
    }
}

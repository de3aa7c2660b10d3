using ContentTool.Tables;
using SoundTool;

namespace ContentTool;

/// <summary>
/// The build step that bakes the sound banks, one for each recipe file, and checks that the table of sounds finds its
/// events there.
/// </summary>
sealed class SoundStep : IStep
{
    public void Run(Build build)
    {
        var bankOf = new Dictionary<string, string>();
        foreach (var file in build.Files("sounds", "*.sound"))
        {
            var bank = Path.GetFileNameWithoutExtension(file);
            try
            {
                foreach (var (name, line) in BankBaker.Events(file))
                {
                    if (!build.Sounds.Add(name, file, line))
                        build.Error(file, line, $"another file has {name} too");
                    bankOf[name] = bank;
                }
            }
            catch (SoundRecipeException e)
            {
                build.Error(e.File, e.Line, e.Message);
                continue;
            }
            var sounds = "sounds/" + bank;
            var path = sounds + ".bytes";
            if (build.Pace == Pace.Login && build.First.PaceOf(sounds) != Pace.Login)
            {
                build.First.MarkMissing([sounds]);
                continue;
            }
            // Pass the baker's own method: sounds are then baked again when the code of the baker changes, but not when
            // this tool does.
            build.Once("sounds-" + bank, [file], new BankBaker(file, build.Output(path), path).Bake);
            if (build.Pace != Pace.Whole)
                build.First.MarkDone([sounds]);
        }
        foreach (var file in build.Files("tables/sounds", "Sounds.xml"))
            if (SourceTable.Read(build, file) is { } table)
                CheckTable(build, table, bankOf);
    }

    static void CheckTable(Build build, SourceTable table, Dictionary<string, string> bankOf)
    {
        foreach (var row in table.Rows)
        {
            var clip = row.Attribute("clip")?.Value ?? "";
            var bank = row.Attribute("bank")?.Value;
            var line = SourceTable.LineOf(row);
            if (!bankOf.TryGetValue(clip, out var actualBank))
                build.Sounds.Check(build, clip, table.File, line);
            else if (bank != actualBank)
                build.Error(table.File, line, $"{clip} stands in the bank {actualBank}, not in {bank}");
        }
    }
}

using SoundTool;

namespace ContentTool;

/// <summary>Bakes the sound banks, one for each recipe file.</summary>
sealed class SoundStep : IStep
{
    public void Run(Build build)
    {
        foreach (var file in build.Files("sounds", "*.sound"))
        {
            try
            {
                foreach (var (name, line) in BankBaker.Events(file))
                    if (!build.Sounds.Add(name, file, line)) build.Error(file, line, $"another file has {name} too");
            }
            catch (SoundRecipeException e)
            {
                build.Error(e.File, e.Line, e.Message);
                continue;
            }
            var bank = Path.GetFileNameWithoutExtension(file);
            var path = $"sounds/{bank}.bytes";
            // The work is the baker's own method, so a change to this tool makes no sound anew.
            build.Once("sounds-" + bank, [file], new BankBaker(file, build.Output(path), path).Bake);
        }
    }
}

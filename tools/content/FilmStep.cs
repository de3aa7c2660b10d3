/*
 * Reads each .shots file, checks its pictures and packs it with its optional music into one .film
 * file. The Login run only lists films as missing; later runs pack them. A mistake is reported
 * with its line, and the loop goes on to the next film.
 */
using Engine;
using SoundTool;

namespace ContentTool;

/// <summary>The build step that packs films: their shots, which need finished pictures, and their music.</summary>
sealed class FilmStep : IStep
{
    const string Group = "vca:/Vol_Music";

    public void Run(Build build)
    {
        // After a failure, pictures may be absent, and the check below would only add more errors.
        if (build.Failed)
            return;
        foreach (var file in build.Files("films", "*.shots"))
            try
            {
                var text = File.ReadAllText(file);
                var film = FilmShots.Read(text);
                if (build.Pace == Pace.Login)
                {
                    build.First.MarkMissing([film.Path]);
                    continue;
                }
                foreach (var (picture, line) in film.Shots.SelectMany(static shot => shot.Pictures))
                    if (!File.Exists(Path.Combine(build.DataFolder, picture + ".qoi")))
                        throw new FilmShotsException(line, $"there is no picture {picture}");
                // The music lies beside the shots under the same name: a.shots goes with a.sound.
                var score = Path.ChangeExtension(file, ".sound");
                var hasMusic = File.Exists(score);
                build.Once("film-" + Path.GetFileNameWithoutExtension(file), hasMusic ? [file, score] : [file], () =>
                {
                    using var target = File.Create(build.Output(film.Path + ".film"));
                    Film.Write(target, text, hasMusic ? BankBaker.Recording(score) : null, Group);
                    return [film.Path + ".film"];
                });
                // Only after packing, so that the list doesn't drop a film whose file isn't
                // written yet.
                if (build.Pace != Pace.Whole)
                    build.First.MarkDone([film.Path]);
            }
            catch (FilmShotsException e)
            {
                build.Error(file, e.Line, e.Message);
            }
            catch (SoundRecipeException e)
            {
                build.Error(e.File, e.Line, e.Message);
            }
    }
}

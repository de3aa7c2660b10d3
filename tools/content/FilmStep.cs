using FilmTool;

namespace ContentTool;

/// <summary>Makes the films out of pictures that are drawn by now.</summary>
sealed class FilmStep : IStep
{
    public void Run(Build build)
    {
        if (build.Failed) return;
        foreach (var file in build.Files("films", "*.shots"))
            try
            {
                var film = FilmRecipe.Read(file);
                var path = film.Path + ".film";
                if (build.Pace == Pace.Login)
                {
                    build.First.Lacks([film.Path]);
                    continue;
                }
                List<string> inputs = [file, .. film.Pictures.Select(shown => FilmBaker.FileOf(film, shown, build.DataFolder))];
                if (film.Music is { } score) inputs.Add(score);
                build.Once("film-" + Path.GetFileNameWithoutExtension(file), inputs, new FilmBaker(film, build.DataFolder, build.Output(path), path).Bake);
                if (build.Pace != Pace.Whole) build.First.Has([film.Path]);
            }
            catch (ShotsException e) { build.Error(e.File, e.Line, e.Message); }
            catch (SoundTool.SoundRecipeException e) { build.Error(e.File, e.Line, e.Message); }
    }
}

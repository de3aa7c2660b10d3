/*
 * Gives every language in Languages.All the same set of contracts: each file name found under the
 * contracts folder is copied once per language.
 */
using Common;

namespace ContentTool;

/// <summary>
/// Long texts with a file for each language, such as the terms: contracts/LANGUAGE/NAME.txt. A language without one
/// gets the English file.
/// </summary>
sealed class ContractsStep : IStep
{
    const string Folder = "contracts";

    public void Run(Build build)
    {
        var files = build.Files(Folder, "*.txt");
        // A name from any language counts, so a text needs an English file unless all languages
        // have their own; otherwise File.Copy throws.
        var names = files.Select(Path.GetFileName).Distinct();
        build.Once(Folder, files, () => Languages
                .All.SelectMany(language =>
                    names.Select(name =>
                    {
                        // The output has no extension: English/terms.txt becomes
                        // Languages/English/Language/terms.
                        var path = $"Languages/{language.Name}/Language/{Path.GetFileNameWithoutExtension(name)}";
                        var translated = Path.Combine(build.ContentFolder, Folder, language.Name, name!);
                        File.Copy(
                            File.Exists(translated)
                                ? translated
                                : Path.Combine(build.ContentFolder, Folder, "English", name!),
                            build.Output(path),
                            overwrite: true
                        );
                        // ToList below runs the lazy copies before the callback returns.
                        return path;
                    })
                )
                .ToList());
    }
}

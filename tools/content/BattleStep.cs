/*
 * Produces the files for battles in two stages. WriteRules combines the texts in battle/ with
 * three tables, lets the battle library check each result, and writes it together with the mesh of
 * the ground. WriteBattles then loads these written files into a new library, fights each prepared
 * battle to its end and stores the outcome. The second stage therefore needs the first, and is
 * left out after any error. Both run inside Build.Once, so unchanged inputs cost only a
 * comparison.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Common;
using Outside.Battle;

namespace ContentTool;

/// <summary>
/// The build step that writes the rules of battles in the form that the battle library reads: its own texts from
/// battle/, and data from the tables of formations, soldiers and skills. Client and server both compute battles with
/// these files.
/// </summary>
sealed class BattleStep : IStep
{
    const string Folder = "Battle/Config/";
    const string Mesh = "Battle/NavMesh/all_tiles_navmesh.bytes";
    const string Skills = "SkillData";
    const int Width = 10;
    const int Height = 5;

    // Factors that convert positions in the formation table to thousandths of a unit of the battlefield.
    const float AheadOfStation = 500;
    const float SideOfStation = 700;

    const int FigureSpacing = 330;
    const int FigureRadius = 100;

    static readonly JsonSerializerOptions names = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    public void Run(Build build)
    {
        if (build.Failed)
            return; // the tables may be missing
        WriteRules(build);
        if (!build.Failed)
            WriteBattles(build);
    }

    static void WriteRules(Build build)
    {
        var files = build.Files("battle", "*.json");
        // These names only select the sources that Once watches. The work itself reads the
        // converted tables in Config/Plain, which must exist by then. A further table used below
        // must be added here, or changes to it would go unnoticed.
        string[] tables = ["Formation", "SoldierSubType", "SkillInfo"];
        build.Once(
            "battle",
            [
                .. files,
                .. build
                    .Files("tables", "*.xml")
                    .Where(file => tables.Contains(Path.GetFileNameWithoutExtension(file))),
            ],
            () =>
            {
                // This library only checks the texts. The battles are fought with another one.
                var library = new BattleSim();
                foreach (var file in files.Where(static file => Path.GetFileNameWithoutExtension(file) != Skills))
                    Write(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file), file);
                // SkillData is left out of the loop above because its numbers are filled in first.
                // The file must exist, or First throws.
                WriteSkills(files.First(static file => Path.GetFileNameWithoutExtension(file) == Skills));
                Write("Formation", JsonSerializer.Serialize(Table("Formation").Rows.Select(FormationOf), names));
                Write(
                    "SubSoldierTypeData",
                    JsonSerializer.Serialize(Table("SoldierSubType").Rows.Select(SoldierKindOf), names)
                );
                File.WriteAllBytes(build.Output(Mesh), BattleGround.Write(Width, Height));
                // Every name in BattleTexts.Names is reported as written, so each needs a Write
                // above. If one were missing, Once would not find its file and would repeat the
                // work in every build.
                return [.. BattleTexts.Names.Select(name => $"{Folder}{name}.json"), Mesh];

                // Take the strength of a skill from the table with its description, so that players always read the
                // right numbers.
                void WriteSkills(string file)
                {
                    var rows = JsonNode.Parse(File.ReadAllText(file))!.AsArray();
                    // Ids are compared as text, so the number 12 in the JSON matches "12" in the
                    // table. Two rows with the same id make ToDictionary throw. The dictionary
                    // refers to the nodes in rows, so changes made through it end up in the
                    // written text.
                    var rowsById = rows.ToDictionary(static row => row!["id"]!.ToString());
                    foreach (
                        var skill in Table("SkillInfo")
                            .Rows.Where(static skill => skill["TypeDesc"] == "SkillKind_Battle")
                    )
                    {
                        // Only this direction is checked: a row whose skill isn't in the table is
                        // written unchanged.
                        if (!rowsById.TryGetValue(skill["ID"], out var row))
                            build.Error(file, line: 1, $"the battle skill {skill["ID"]} does nothing in a battle");
                        else if (skill["GrowDesc"].Split(',') is [var start, var step, ..])
                        {
                            // "100,20,5" gives start 100 and step 20. With fewer than two parts,
                            // the row keeps the numbers from the file.
                            row!["start"] = int.Parse(start);
                            row["step"] = int.Parse(step);
                        }
                    }
                    Write(Skills, rows.ToJsonString(), file);
                }

                // Checks a text and writes it. A refused text is written too, but its error keeps
                // Once from recording the work as done, so the next build tries again. The default
                // source is for texts made from tables, which have no file in battle/.
                void Write(string name, string text, string source = "battle rules")
                {
                    if (!BattleTexts.Load(library, name, text))
                        build.Error(source, line: 1, $"the battle library refuses \"{name}\"");
                    File.WriteAllText(build.Output($"{Folder}{name}.json"), text);
                }
            }
        );

        PlainTable Table(string name) => PlainTable.Load(Path.Combine(build.DataFolder, "Config/Plain"), name);
    }

    /// <summary>
    /// The casts cut off fractions. A place with X 1.5, Z -1 and MarchTime 0.25 becomes 750, -700
    /// and 250.
    /// </summary>
    static Formation FormationOf(PlainRow row) =>
        new(
            row.Int("ID"),
            [
                .. row.Inner.Select(place => new Station(
                    place.Int("Type"),
                    (int)(place.Float("X") * AheadOfStation),
                    (int)(place.Float("Z") * SideOfStation),
                    (int)(place.Float("MarchTime") * 1000)
                )),
            ]
        );

    /// <summary>
    /// All kinds share the same spacing and radius. MaxRangeTargets is raised to at least 1, so an
    /// entry of 0 still means one target, and a DamageRange of 1.5 becomes 1500.
    /// </summary>
    static SoldierKind SoldierKindOf(PlainRow row) =>
        new(
            row.Int("SoldierSubType"),
            row.Int("SoldierType"),
            row.Int("SoldierSubClass"),
            row.Int("ActorType"),
            FigureSpacing,
            FigureRadius,
            Math.Max(1, row.Int("MaxRangeTargets")),
            (int)(row.Float("DamageRange") * 1000)
        );

    /// <summary>
    /// Prepares the battles in battle/guide, which players watch without having fought them. Each file has a report's
    /// line, the actions, and both armies. The battles are fought with the current rules. The tutorial looks for them
    /// in a folder for each style of cities.
    /// </summary>
    static void WriteBattles(Build build)
    {
        var files = build.Files("battle/guide", "*.txt");
        // The outcomes depend on the rules and on the library's code, so both are inputs. The
        // library has to be listed by its path, because Once itself only notices changes to the
        // module that contains the work.
        build.Once(
            "prepared battles",
            [
                .. files,
                .. build.Files("battle", "*.json"),
                .. build.Files("tables", "SkillInfo.xml"),
                typeof(BattleSim).Assembly.Location,
            ],
            () =>
            {
                var library = new BattleSim();
                // The rules come from the data folder, where WriteRules put them, and must be
                // loaded before the first battle. All battles share this library.
                foreach (var rules in BattleTexts.Names)
                    BattleTexts.Load(
                        library,
                        rules,
                        File.ReadAllText(Path.Combine(build.DataFolder, $"{Folder}{rules}.json"))
                    );
                var ground = File.ReadAllBytes(Path.Combine(build.DataFolder, Mesh));
                return [.. files.SelectMany(file => PrepareBattle(build, library, ground, file))];
            }
        );
    }

    /// <summary>Fights a battle, and returns the paths of the files that were written for it.</summary>
    static List<string> PrepareBattle(Build build, BattleSim library, byte[] ground, string file)
    {
        // The time that each update moves the battle forward.
        const int step = 100;
        // This and the next number are positions in the report's line, not the values themselves.
        const int seed = 28;
        const int terrain = 26;
        // The file must have exactly four lines, so an empty fifth one is an error too. The report
        // needs at least 29 fields, because the seed is at index 28.
        if (
            File.ReadAllLines(file) is not [var report, var actions, var attacker, var defender]
            || report.Split('|') is not { Length: > seed } fields
        )
        {
            build.Error(
                file,
                line: 1,
                "a battle takes four lines: its report, its actions, the attacker and the defender"
            );
            return [];
        }
        // The battle belongs to the library until NativeBattleDestory, so the code below has no
        // early return, and a refused army also reaches that call.
        var battle = library.NativeCrateBackgroundBattle(
            ground,
            uint.Parse(fields[terrain]),
            uint.Parse(fields[seed]),
            "0"
        );
        var written = new List<string>();
        if (!library.NativeBattleInitByJson(battle, attacker, defender))
            build.Error(file, line: 3, "the battle library refuses an army");
        else
        {
            // Passive skills come first, then command skills, and only then does time pass.
            library.NativeBattlePassiveSkillStage(battle);
            library.NativeBattleCommandSkillStage(battle);
            while (!library.NativeIsBattleEnd(battle))
                library.NativeUpdate(battle, step);
            // The same battle is written once directly in Battle/Guide and once in a folder for
            // each style.
            var styles = Enum.GetNames<Ordovan.GameLogic.Define.BuildStyle>().Select(static style => style + "/");
            foreach (var folder in styles.Prepend(""))
            {
                var name = $"Battle/Guide/{folder}{Path.GetFileNameWithoutExtension(file)}.bytes";
                using var writer = new BinaryWriter(File.Create(build.Output(name)));
                // The file has no field names, so whoever reads it depends on this order and these
                // types. BinaryWriter puts the length before each string.
                writer.Write(report);
                writer.Write(actions);
                writer.Write(library.NativeGetBattleResultInt(battle));
                writer.Write(attacker);
                writer.Write(defender);
                writer.Write(library.NativeGetBattleResult(battle));
                written.Add(name);
            }
        }
        library.NativeBattleDestory(battle);
        return written;
    }
}

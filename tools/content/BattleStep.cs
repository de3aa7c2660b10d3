using System.Text.Json;
using System.Text.Json.Nodes;
using Common;
using Outside.Battle;

namespace ContentTool;

/// <summary>
/// The rules of battles, as the battle library takes them: its own texts from battle/, and what the tables of formations and soldiers
/// say already. Both sides of the wire compute with these files.
/// </summary>
sealed class BattleStep : IStep
{
    const string Folder = "Battle/Config/", Mesh = "Battle/NavMesh/all_tiles_navmesh.bytes";
    const string Skills = "SkillData";
    const int Width = 10, Height = 5;
    /// <summary>A station's units in thousandths of the battlefield's.</summary>
    const float AheadOfStation = 500, SideOfStation = 700;
    const int FigureSpacing = 330, FigureRadius = 100;

    static readonly JsonSerializerOptions names = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    public void Run(Build build)
    {
        if (build.Failed) return;                               // the tables may be missing
        var files = build.Files("battle", "*.json");
        string[] tables = ["Formation", "SoldierSubType", "SkillInfo"];
        build.Once("battle", [.. files, .. build.Files("tables", "*.xml").Where(file => tables.Contains(Path.GetFileNameWithoutExtension(file)))], () =>
        {
            var library = new BattleSim();
            foreach (var file in files)
                if (Path.GetFileNameWithoutExtension(file) is not Skills and var name) Write(name, File.ReadAllText(file), file);
            WriteSkills(files.First(static file => Path.GetFileNameWithoutExtension(file) == Skills));
            Write("Formation", JsonSerializer.Serialize(Table("Formation").Rows.Select(row => new Formation(row.Int("ID"),
                [.. row.Inner.Select(place => new Station(place.Int("Type"), (int)(place.Float("X") * AheadOfStation), (int)(place.Float("Z") * SideOfStation), (int)(place.Float("MarchTime") * 1000)))])), names));
            Write("SubSoldierTypeData", JsonSerializer.Serialize(Table("SoldierSubType").Rows.Select(row =>
                new SoldierKind(row.Int("SoldierSubType"), row.Int("SoldierType"), row.Int("SoldierSubClass"), row.Int("ActorType"), FigureSpacing, FigureRadius,
                    Math.Max(1, row.Int("MaxRangeTargets")), (int)(row.Float("DamageRange") * 1000))), names));
            File.WriteAllBytes(build.Output(Mesh), BattleGround.Write(Width, Height));
            return [.. BattleTexts.Names.Select(name => $"{Folder}{name}.json"), Mesh];

            // How strong a skill is stands where players read it.
            void WriteSkills(string file)
            {
                var rows = JsonNode.Parse(File.ReadAllText(file))!.AsArray();
                var known = rows.ToDictionary(static row => row!["id"]!.ToString());
                foreach (var skill in Table("SkillInfo").Rows.Where(static skill => skill["TypeDesc"] == "SkillKind_Battle"))
                {
                    if (!known.TryGetValue(skill["ID"], out var row)) build.Error(file, 1, $"the battle skill {skill["ID"]} does nothing in a battle");
                    else if (skill["GrowDesc"].Split(',') is [var start, var step, ..]) (row!["start"], row["step"]) = (int.Parse(start), int.Parse(step));
                }
                Write(Skills, rows.ToJsonString(), file);
            }

            void Write(string name, string text, string source = "battle rules")
            {
                if (!BattleTexts.Load(library, name, text)) build.Error(source, 1, $"the battle library refuses \"{name}\"");
                File.WriteAllText(build.Output($"{Folder}{name}.json"), text);
            }
        });

        PlainTable Table(string name) => PlainTable.Load(Path.Combine(build.DataFolder, "Config/Plain"), name);
    }
}

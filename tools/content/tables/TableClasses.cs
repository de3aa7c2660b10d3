using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Xml.Serializer;
using Ordovan.Lanuch.Serializer;
using Ordovan.Lanuch.XML;

namespace ContentTool.Tables;

/// <summary>The client's table classes. They define which tables and columns there are.</summary>
public static class TableClasses
{
    public static List<TableClass> All { get; } = Find();

    static List<TableClass> Find()
    {
        API.Role = new RolePropertyManager();
        API.Serial = new SerializerManager();
        // File names depend on the player's world and language, which these tables translate. Fill each with one empty
        // row, so that no name is replaced.
        var oneRow = new XMLParser().Parse("<Object><Property /></Object>");
        foreach (
            var table in new XmlSerializer[] { new DWorldRelationSer(), new DlanguageSer(), new DJoinCountrySer() }
        )
        {
            SerializerExtendsHelper.Fill(table, oneRow, fileName: "");
            API.Serial.Add(FileNameOf(table.GetType()), table);
        }

        var all = new List<TableClass>();
        foreach (
            var type in typeof(API)
                .Assembly.GetTypes()
                .Where(t => t is { IsClass: true, IsAbstract: false } && t.IsAssignableTo(typeof(ITableFile)))
        )
        {
            var binary = type.IsSubclassOf(typeof(Serializer));
            var name = FileNameOf(type);
            all.Add(new(type, name, binary, type.IsAssignableTo(typeof(ICityStyleFile)) || name.Contains('/')));
        }
        return all;
    }

    static string FileNameOf(Type type) => (string)type.GetProperty(nameof(ITableFile.FileName))!.GetValue(null)!;
}

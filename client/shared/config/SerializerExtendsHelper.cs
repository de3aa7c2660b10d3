namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The loader of XML tables: it finds the file, reads it and fills the table.</summary>
public sealed class SerializerExtendsHelper
{
    const string NewWorld = "NewWorld";

    /// <summary>Loads a table. Returns null if there is no file or if it can't be read completely.</summary>
    public T? SerializeXml<T>(string fileName, string filePath)
        where T : XmlSerializer, new()
    {
        if (string.IsNullOrEmpty(fileName))
        {
            LogHelper.LogError("Serialize xml Failed!");
            return null;
        }
        if (WorldVersion(fileName, filePath) is { } version)
            return SerializeAsset<T>(version, fileName);
        var asset = Helper.Asset.LoadAsset<TextAsset>(ResourceDefine.XMLEX_Path + fileName) ?? CommonVersion(fileName);
        if (asset == null)
        {
            LogHelper.LogError("Load Xml failed ,  FileName=", fileName);
            return null;
        }
        if (asset.Text.Length == 0)
            LogHelper.LogError(fileName, "的内容为空，可能是编码错误"); // "… is empty, perhaps because of a wrong encoding"
        return SerializeAsset<T>(asset, fileName);
    }

    /// <summary>
    /// Returns the table's file for the player's world type or, if there is none, for the nearest lower type.
    /// </summary>
    static TextAsset? WorldVersion(string fileName, string filePath)
    {
        var index = fileName.IndexOf(NewWorld, StringComparison.Ordinal);
        if (index < 0)
            return null;
        var head =
            (filePath.Length == 0 ? ResourceDefine.XMLEX_Path : filePath) + fileName[..(index + NewWorld.Length)];
        for (var world = API.Role.WorldType; world >= WorldTypes.FirstNew; world--)
            if (Helper.Asset.LoadAsset<TextAsset>(head + world) is { } asset)
                return asset;
        return null;
    }

    /// <summary>
    /// Returns the file without the number of a world or language at the end of its name, because most tables have one
    /// file for all.
    /// </summary>
    static TextAsset? CommonVersion(string fileName)
    {
        var numberAt = fileName.LastIndexOf('_');
        return numberAt > 0 && char.IsAsciiDigit(fileName[^1])
            ? Helper.Asset.LoadAsset<TextAsset>(ResourceDefine.XMLEX_Path + fileName[..numberAt])
            : null;
    }

    /// <summary>Reads a table from its file. Returns null if it can't be read completely.</summary>
    public T? SerializeAsset<T>(TextAsset text, string fileName)
        where T : XmlSerializer, new()
    {
        var content = text.Text;
        Helper.Asset.UnLoadAsset(text);
        var table = new T();
        return Fill(table, new XMLParser().Parse(content), fileName) ? table : null;
    }

    /// <summary>
    /// Fills the table with its rows. Returns false and logs an error if a row can't be read, because a half-filled
    /// table must not be used.
    /// </summary>
    public static bool Fill(XmlSerializer table, XMLNode document, string fileName)
    {
        var rows = document.GetNodeList("Object>0>Property")
            ?? document.GetNodeList("Object>0>Node")
            ?? document.GetNodeList("Object");
        if (rows == null)
        {
            table.OnEmptyFile();
            return true;
        }
        var i = 0;
        var previousHandler = Tolerant.Unreadable;
        Tolerant.Unreadable = previousHandler
            ?? (text => LogHelper.LogWarning(fileName, " row ", i + 1, ": \"", text, "\" is no value for its column."));
        try
        {
            for (; i < rows.Count; i++)
                table.OnLogicExportXml(rows.Count, i, rows[i]);
            return true;
        }
        catch (Exception e)
        {
            LogHelper.LogError(
                "SerializerExtendsHelper::OnXmlLoadCallBack --> ",
                fileName,
                " row ",
                i + 1,
                ": ",
                e.Message
            );
            return false;
        }
        finally
        {
            Tolerant.Unreadable = previousHandler;
        }
    }
}

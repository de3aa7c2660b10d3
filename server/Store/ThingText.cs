using System.Buffers;
using System.Text;
using System.Text.Json;
using Common;
using Server.Wire;
using Server.World;

namespace Server.Store;

/// <summary>
/// A thing as JSON with every value under its name, so that a later version with more properties or columns still reads
/// it. Empty values are left out.
/// </summary>
static class ThingText
{
    /// <summary>Things are saved all the time: each takes the room of the one before.</summary>
    [ThreadStatic] static ArrayBufferWriter<byte>? bytes;

    public static string Write(Thing thing)
    {
        (bytes ??= new()).ResetWrittenCount();
        using (var json = new Utf8JsonWriter(bytes, new() { SkipValidation = true }))
        {
            json.WriteStartObject();
            for (var i = 0; i < thing.Layout.Fields.Count; i++) WriteValue(json, thing.Layout.Fields[i], thing.At(i));
            foreach (var table in thing.Tables.Where(static table => table.IsKept && table.Rows.Count > 0))
            {
                json.WriteStartArray(table.Name);
                foreach (var row in table.Rows)
                {
                    json.WriteStartObject();
                    for (var i = 0; i < table.Layout.Fields.Count; i++) WriteValue(json, table.Layout.Fields[i], row.At(i));
                    json.WriteEndObject();
                }
                json.WriteEndArray();
            }
            json.WriteEndObject();
        }
        return Encoding.UTF8.GetString(bytes.WrittenSpan);
    }

    public static Thing Read(Thing thing, string text)
    {
        using var json = JsonDocument.Parse(text);
        foreach (var member in json.RootElement.EnumerateObject())
            if (member.Value.ValueKind == JsonValueKind.Array)
            {
                if (thing.Tables.FirstOrDefault(table => table.Name == member.Name) is not { IsKept: true } table) continue;
                foreach (var row in member.Value.EnumerateArray())
                    table.Add([.. row.EnumerateObject().Where(cell => table.Layout.IndexOf(cell.Name) >= 0)
                        .Select(cell => (cell.Name, Value(table.Layout, cell)))]);
            }
            else if (thing.Layout.IndexOf(member.Name) >= 0) thing[member.Name] = Value(thing.Layout, member);
        return thing;
    }

    static void WriteValue(Utf8JsonWriter json, SchemaField field, object value)
    {
        if (value.Equals(Values.Empty(field.Type))) return;
        json.WritePropertyName(field.Name);
        switch (value)
        {
            case string v: json.WriteStringValue(v); break;
            case ObjectId v: json.WriteNumberValue(((long)v.Ident << 32) | v.Serial); break;
            case float v: json.WriteNumberValue(v); break;
            case double v: json.WriteNumberValue(v); break;
            default: json.WriteNumberValue(Convert.ToInt64(value)); break;
        }
    }

    static object Value(RecordLayout layout, JsonProperty member)
    {
        var v = member.Value;
        return layout.Fields[layout.IndexOf(member.Name)].Type switch
        {
            OuterDataType.OUTER_TYPE_STRING or OuterDataType.OUTER_TYPE_WIDESTR => v.GetString() ?? "",
            OuterDataType.OUTER_TYPE_OBJECT => new ObjectId((uint)(v.GetInt64() >> 32), (uint)v.GetInt64()),
            OuterDataType.OUTER_TYPE_FLOAT or OuterDataType.OUTER_TYPE_DOUBLE => v.GetDouble(),
            _ => v.GetInt64(),
        };
    }
}

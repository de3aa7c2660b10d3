using System.Buffers;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Common;
using Server.Wire;
using Server.World;

namespace Server.Store;

/// <summary>
/// The saved form of a thing, as JSON. Each value is stored under its name, so a later version with more properties or
/// columns can still read it. Empty values are left out.
/// </summary>
static partial class ThingText
{
    /// <summary>A buffer that is used again for each thing, because things are saved all the time.</summary>
    [ThreadStatic]
    static ArrayBufferWriter<byte>? bytes;

    public static string Write(Thing thing)
    {
        (bytes ??= new()).ResetWrittenCount();
        using (var json = new Utf8JsonWriter(bytes, new() { SkipValidation = true }))
        {
            json.WriteStartObject();
            for (var i = 0; i < thing.Layout.Fields.Count; i++)
                WriteValue(json, thing.Layout.Fields[i], thing.At(i));
            foreach (var table in thing.Tables.Where(static table => table.IsSaved && table.Rows.Count > 0))
            {
                json.WriteStartArray(table.Name);
                foreach (var row in table.Rows)
                {
                    json.WriteStartObject();
                    for (var i = 0; i < table.Layout.Fields.Count; i++)
                        WriteValue(json, table.Layout.Fields[i], row.At(i));
                    json.WriteEndObject();
                }
                json.WriteEndArray();
            }
            json.WriteEndObject();
        }
        return Encoding.UTF8.GetString(bytes.WrittenSpan);
    }

    /// <param name="lost">Receives the name of each value that can't be read. Such a value is empty, as if it had never
    /// been saved.</param>
    public static Thing Read(Thing thing, string text, Action<string> lost)
    {
        using var json = Parse(text, lost);
        foreach (var member in json.RootElement.EnumerateObject())
            if (
                member.Value.ValueKind == JsonValueKind.Array
                && thing.Tables.FirstOrDefault(table => table.Name == member.Name) is { } table
            )
                ReadRows(table, member.Value, lost);
            else if (ReadValue(thing.Layout, member, lost) is { } value)
                thing[member.Name] = value;
        return thing;
    }

    static JsonDocument Parse(string text, Action<string> lost)
    {
        try
        {
            return JsonDocument.Parse(text);
        }
        catch (JsonException)
        {
            return JsonDocument.Parse(RemoveDamaged(text, lost), new() { AllowTrailingCommas = true });
        }
    }

    /// <summary>
    /// Removes damaged values from a text, by checking each one separately. The brackets after a damaged value are
    /// kept, so that the rows stay complete.
    /// </summary>
    static string RemoveDamaged(string text, Action<string> lost)
    {
        var repaired = new StringBuilder();
        foreach (var part in BeforeName().Split(text))
        {
            // A part is a name with its value, and the brackets behind it. The name of a table has no value, but begins
            // its first row.
            var value = part.TrimEnd('[', ']', '{', '}', ',');
            var brackets = part[value.Length..];
            var beginsTable = brackets == "[{";
            if (value.Length == 0 || beginsTable || IsJson($"{{{value}}}"))
                repaired.Append(part);
            else
            {
                lost(NameIn(value));
                repaired.Append(brackets.TrimStart(','));
            }
        }
        return repaired.ToString();

        // The name stands between the first two quotation marks.
        static string NameIn(string value) => value.Split('"')[1];

        static bool IsJson(string text)
        {
            try
            {
                JsonDocument.Parse(text).Dispose();
            }
            catch (JsonException)
            {
                return false;
            }
            return true;
        }
    }

    /// <summary>
    /// Finds the beginning of each name. Texts are never saved with a plain quotation mark in them, so it can't match
    /// inside a text.
    /// </summary>
    [GeneratedRegex("(?<=[{,])(?=\"[^\"]*\":)")]
    private static partial Regex BeforeName();

    static void ReadRows(Table table, JsonElement rows, Action<string> lost)
    {
        if (!table.IsSaved)
            return;
        foreach (var row in rows.EnumerateArray())
            if (row.ValueKind == JsonValueKind.Object)
                table.Add([.. ReadCells(table.Layout, row, lost)]);
            else
                lost(table.Name);
    }

    static IEnumerable<(string, object)> ReadCells(RecordLayout layout, JsonElement row, Action<string> lost)
    {
        foreach (var cell in row.EnumerateObject())
            if (ReadValue(layout, cell, lost) is { } value)
                yield return (cell.Name, value);
    }

    static void WriteValue(Utf8JsonWriter json, SchemaField field, object value)
    {
        if (value.Equals(Values.Empty(field.Type)))
            return;
        json.WritePropertyName(field.Name);
        switch (value)
        {
            case string text:
                json.WriteStringValue(text);
                break;
            case ObjectId id:
                json.WriteNumberValue(((long)id.Ident << 32) | id.Serial);
                break;
            case float number:
                json.WriteNumberValue(number);
                break;
            case double number:
                json.WriteNumberValue(number);
                break;
            default:
                json.WriteNumberValue(Convert.ToInt64(value));
                break;
        }
    }

    /// <summary>Returns a value, or null if this version doesn't know it or can't read it.</summary>
    static object? ReadValue(RecordLayout layout, JsonProperty member, Action<string> lost)
    {
        var index = layout.IndexOf(member.Name);
        if (index < 0)
            return null;
        var json = member.Value;
        var type = layout.Fields[index].Type;
        try
        {
            object value = type switch
            {
                OuterDataType.OUTER_TYPE_STRING or OuterDataType.OUTER_TYPE_WIDESTR => json.GetString() ?? "",
                OuterDataType.OUTER_TYPE_OBJECT => new ObjectId((uint)(json.GetInt64() >> 32), (uint)json.GetInt64()),
                OuterDataType.OUTER_TYPE_FLOAT or OuterDataType.OUTER_TYPE_DOUBLE => json.GetDouble(),
                _ => json.GetInt64(),
            };
            return Values.Fit(type, value);
        }
        catch (Exception e)
            when (e is InvalidOperationException or FormatException or OverflowException or ArgumentException)
        {
            lost(member.Name);
            return null;
        }
    }
}

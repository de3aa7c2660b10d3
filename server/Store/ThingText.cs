using System.Buffers;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Common;
using Server.Wire;
using Server.World;

namespace Server.Store;

/// <summary>
/// The text of a thing, as JSON. Each value is stored under its name, so a later version with more properties or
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
            foreach (var table in thing.Tables.Where(static table => table.IsKept && table.Rows.Count > 0))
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
            {
                if (!table.IsKept)
                    continue;
                foreach (var row in member.Value.EnumerateArray())
                    if (row.ValueKind == JsonValueKind.Object)
                        table.Add([.. Cells(table.Layout, row, lost)]);
                    else
                        lost(member.Name);
            }
            else if (Value(thing.Layout, member, lost) is { } value)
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
    /// Removes damaged values from a text, by checking each one separately. Brackets behind them are kept, so that the
    /// rows stay complete.
    /// </summary>
    static string RemoveDamaged(string text, Action<string> lost)
    {
        var whole = new StringBuilder();
        foreach (var part in BeforeName().Split(text))
        {
            var value = part.TrimEnd('[', ']', '{', '}', ',');
            var brackets = part[value.Length..];
            if (value.Length == 0 || brackets == "[{" || IsJson($"{{{value}}}"))
                whole.Append(part);
            else
            {
                lost(value.Split('"')[1]);
                whole.Append(brackets.TrimStart(','));
            }
        }
        return whole.ToString();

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

    static IEnumerable<(string, object)> Cells(RecordLayout layout, JsonElement row, Action<string> lost)
    {
        foreach (var cell in row.EnumerateObject())
            if (Value(layout, cell, lost) is { } value)
                yield return (cell.Name, value);
    }

    static void WriteValue(Utf8JsonWriter json, SchemaField field, object value)
    {
        if (value.Equals(Values.Empty(field.Type)))
            return;
        json.WritePropertyName(field.Name);
        switch (value)
        {
            case string v:
                json.WriteStringValue(v);
                break;
            case ObjectId v:
                json.WriteNumberValue(((long)v.Ident << 32) | v.Serial);
                break;
            case float v:
                json.WriteNumberValue(v);
                break;
            case double v:
                json.WriteNumberValue(v);
                break;
            default:
                json.WriteNumberValue(Convert.ToInt64(value));
                break;
        }
    }

    /// <summary>Returns a value, or null if this version doesn't know it or can't read it.</summary>
    static object? Value(RecordLayout layout, JsonProperty member, Action<string> lost)
    {
        if (layout.IndexOf(member.Name) is not (>= 0 and var at))
            return null;
        var v = member.Value;
        var type = layout.Fields[at].Type;
        try
        {
            return Values.Fit(
                type,
                type switch
                {
                    OuterDataType.OUTER_TYPE_STRING or OuterDataType.OUTER_TYPE_WIDESTR => v.GetString() ?? "",
                    OuterDataType.OUTER_TYPE_OBJECT => new ObjectId((uint)(v.GetInt64() >> 32), (uint)v.GetInt64()),
                    OuterDataType.OUTER_TYPE_FLOAT or OuterDataType.OUTER_TYPE_DOUBLE => v.GetDouble(),
                    _ => v.GetInt64(),
                }
            );
        }
        catch (Exception e)
            when (e is InvalidOperationException or FormatException or OverflowException or ArgumentException)
        {
            lost(member.Name);
            return null;
        }
    }
}

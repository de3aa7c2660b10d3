using System.Text.Json;

namespace Engine;

/// <summary>
/// The player's settings: small values by name, saved in one file in the user folder. The file is replaced as a whole,
/// so a crash or a full disk leaves the old one intact. A damaged file is renamed, and the settings start empty.
/// </summary>
public static class Prefs
{
    const string FileName = "prefs.json";
    const long MaxFileLength = 16 << 20;

    static SortedDictionary<string, JsonElement>? values;

    public static bool Has(string key) => Values.ContainsKey(key);

    public static void Remove(string key) => Values.Remove(key);

    public static int Get(string key, int fallback) =>
        Values.TryGetValue(key, out var saved)
        && saved.ValueKind == JsonValueKind.Number
        && saved.TryGetInt32(out var number)
            ? number
            : fallback;

    /// <summary>Returns an on/off setting, which is saved as 1 or 0.</summary>
    public static bool Get(string key, bool fallback) => Get(key, fallback ? 1 : 0) == 1;

    public static float Get(string key, float fallback) =>
        Values.TryGetValue(key, out var saved)
        && saved.ValueKind == JsonValueKind.Number
        && saved.TryGetSingle(out var number)
            ? number
            : fallback;

    public static string Get(string key, string fallback) =>
        Values.TryGetValue(key, out var saved) && saved.ValueKind == JsonValueKind.String
            ? saved.GetString()!
            : fallback;

    public static void Set(string key, int value) => Values[key] = JsonSerializer.SerializeToElement(value);

    public static void Set(string key, bool v) => Set(key, v ? 1 : 0);

    /// <summary>Sets a number. NaN and infinity are ignored, because the file can't hold them.</summary>
    public static void Set(string key, float value)
    {
        if (float.IsFinite(value))
            Values[key] = JsonSerializer.SerializeToElement(value);
    }

    public static void Set(string key, string value) => Values[key] = JsonSerializer.SerializeToElement(value);

    public static void Save()
    {
        if (Host.UserFolder == "" || values is null)
            return;
        try
        {
            Directory.CreateDirectory(Host.UserFolder);
            WholeFile.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(values, indented));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings could not be saved: {e.Message}");
        }
    }

    static readonly JsonSerializerOptions indented = new() { WriteIndented = true };
    static string FilePath => Path.Combine(Host.UserFolder, FileName);
    static SortedDictionary<string, JsonElement> Values => values ??= Read();

    static SortedDictionary<string, JsonElement> Read()
    {
        var result = new SortedDictionary<string, JsonElement>(StringComparer.Ordinal);
        if (Host.UserFolder == "" || !File.Exists(FilePath))
            return result;
        try
        {
            if (new FileInfo(FilePath).Length > MaxFileLength)
                throw new JsonException("it is too large");
            var read = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllBytes(FilePath))
                ?? throw new JsonException("it is empty");
            foreach (var (key, value) in read)
                result[key] = value;
        }
        catch (JsonException e)
        {
            var damagedFile = FilePath + ".damaged";
            Log.Warning(
                $"The settings are damaged and start anew; the old file is kept as {damagedFile}. ({e.Message})"
            );
            try
            {
                File.Move(FilePath, damagedFile, overwrite: true);
            }
            catch (IOException moving)
            {
                Log.Warning(moving.Message);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings could not be read: {e.Message}");
        }
        return result;
    }

    /// <summary>Saves the settings and removes them from memory.</summary>
    internal static void Close()
    {
        Save();
        values = null;
    }
}

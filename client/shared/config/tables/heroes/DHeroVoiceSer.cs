namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The voice recordings of each hero.</summary>
public sealed partial class DHeroVoiceSer : XmlSerializer<DHeroVoiceInfo>, ITableFile
{
    public static string FileName => GetXMLName("HeroVoice");

    protected override DHeroVoiceInfo Read(XMLNode row) => new(row);

    public DHeroVoiceInfo? GetByID(string id) => mArrays.First(id, static (row, key) => row.ID == key);
}

/// <summary>The voice recordings of one hero.</summary>
public sealed class DHeroVoiceInfo(XMLNode row) : DInfoBase
{
    /// <summary>The hero's id.</summary>
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The recording when the player gets the hero.</summary>
    public string GetVoice { get; } = Text(row, "@GetVoice");

    /// <summary>The recording when the hero gets a star.</summary>
    public string UpStageVoice { get; } = Text(row, "@UpStageVoice");

    /// <summary>The recording when the hero evolves.</summary>
    public string EvoVoice { get; } = Text(row, "@EvoVoice");
}

namespace SoundTool;

/// <summary>An event of the game, and the notes that make up its sound.</summary>
sealed class Sound
{
    public required string Event { get; init; }
    public required string Group { get; init; }
    public required int Line { get; init; }
    public bool Loop { get; set; }
    public float Gain { get; set; } = 1;
    public float Range { get; set; }

    /// <summary>The loudness of the echo, compared with the sound itself.</summary>
    public float Room { get; set; }

    /// <summary>The seconds until the echo is silent.</summary>
    public float Hall { get; set; } = 1.2f;

    /// <summary>For a loop, the time after which it begins again.</summary>
    public float Seconds { get; set; }

    public List<Layer> Layers { get; } = [new("")];
}

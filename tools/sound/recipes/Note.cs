namespace SoundTool;

/// <summary>One note of a sound, with its times in seconds. "Side" goes from -1 (left) to 1 (right).</summary>
sealed record Note(IVoice Voice, float Hertz, float Start, float Seconds, float Loud, float Side);

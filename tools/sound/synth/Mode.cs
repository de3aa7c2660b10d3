namespace SoundTool;

/// <summary>
/// One of the vibrations of a struck object: its pitch as a multiple of the note, its share of the sound, and how long
/// it rings, in seconds.
/// </summary>
readonly record struct Mode(float Ratio, float Share, float Ring);

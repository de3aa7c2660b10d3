namespace SoundTool;

/// <summary>Notes whose volume is set by a parameter of the event. Without a parameter they are always heard.</summary>
sealed class Layer(string parameter)
{
    public string Parameter => parameter;
    public List<Note> Notes { get; } = [];
}

namespace Engine;

/// <summary>
/// A result that is available later. It is set on the main thread, at the start or the end of a frame.
/// </summary>
public class Request
{
    public bool Done { get; private set; }
    public float Progress { get; internal set; }
    public object? Result { get; private set; }

    /// <summary>The reason why there is no result, or an empty string if there was no error.</summary>
    public string Error { get; private set; } = "";

    internal void Finish(object? result, string error = "")
    {
        Result = result;
        Error = error;
        Progress = 1;
        Done = true;
    }
}

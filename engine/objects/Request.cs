namespace Engine;

/// <summary>Something that is ready later. It turns done on the main thread, between two frames.</summary>
public class Request
{
    public bool Done { get; private set; }
    public float Progress { get; internal set; }
    public object? Result { get; private set; }
    /// <summary>Why there is no result; empty when it went well.</summary>
    public string Error { get; private set; } = "";

    internal void Finish(object? result, string error = "")
    {
        (Result, Error, Progress) = (result, error, 1);
        Done = true;
    }
}

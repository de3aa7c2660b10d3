namespace TestKit;

/// <summary>A new, empty folder. It is deleted with everything in it at the end of the test.</summary>
public sealed class TempFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("ordovan").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}

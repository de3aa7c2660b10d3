namespace ContentTool;

/// <summary>
/// A step of the build, which checks one kind of content and writes the files that the game reads.
/// </summary>
public interface IStep
{
    void Run(Build build);
}

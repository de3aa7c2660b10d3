namespace ContentTool;

/// <summary>Steps that need nothing of each other.</summary>
sealed class SideBySide(params IStep[] steps) : IStep
{
    public void Run(Build build) => Parallel.ForEach(steps, step => step.Run(build));
}

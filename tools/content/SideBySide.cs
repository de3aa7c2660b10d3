namespace ContentTool;

/// <summary>Build steps that don't depend on each other and run at the same time.</summary>
sealed class SideBySide(params IStep[] steps) : IStep
{
    public void Run(Build build) => Parallel.ForEach(steps, step => step.Run(build));
}

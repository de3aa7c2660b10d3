namespace Ordovan.Core.Helpers;

/// <summary>What the progress events of a loader say about it.</summary>
public interface ILoader;

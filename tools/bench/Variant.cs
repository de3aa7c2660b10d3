namespace Bench;

/// <summary>One of two pieces of code whose costs are compared.</summary>
/// <param name="Frame">The code that is measured.</param>
/// <param name="Begin">Prepares each turn, without being measured. Null if nothing needs to be prepared.</param>
sealed record Variant(Action Frame, Action? Begin = null);

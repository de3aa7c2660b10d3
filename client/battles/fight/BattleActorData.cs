namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>The data that the battle library has reported about a figure while the player was watching.</summary>
public sealed class BattleActorData
{
    /// <summary>The marks that were shown over the figure.</summary>
    public List<string> Effect { get; } = [];

    /// <summary>
    /// IDs of the skill effects that last. Those that worked immediately are in <see cref="ExeBuff"/>.
    /// </summary>
    public List<string> AddBuff { get; } = [];

    /// <summary>IDs of the skill effects that worked immediately.</summary>
    public List<string> ExeBuff { get; } = [];

    /// <summary>The figure's properties at the beginning of the battle, by name.</summary>
    public Dictionary<string, string> initActorProp { get; } = [];

    /// <summary>
    /// The current properties as text lines: new ones first, then those that have changed since the beginning, then the
    /// rest.
    /// </summary>
    public List<string> actorPropContentList { get; } = [];
}

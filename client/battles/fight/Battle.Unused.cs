namespace Ordovan.GameLogic.Scene.Fight;

public sealed partial class Battle
{
    /// <summary>Not in use. Clears the battlefield, but plays nothing.</summary>
    public void Replay() => Clear();
}

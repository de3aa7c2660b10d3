namespace Ordovan.GameLogic.UI;

/// <summary>
/// The reward or the tip that a feature shows after a victory, once the player has watched the battle. It is passed
/// along with the battle.
/// </summary>
/// <param name="RewardID">The key of a row in the rewards table, or empty.</param>
public abstract class CrossSceneCustomData(BattleType battleType, string RewardID, string ContentTip)
{
    public string RewardID { get; set; } = RewardID;
    public string ContentTip { get; set; } = ContentTip;

    /// <summary>
    /// Updates the reward or the tip before it is shown. Only features whose reward depends on the battle need this.
    /// </summary>
    public virtual void UpdateData() { }

    /// <summary>
    /// Shows the reward or the tip. Called after the player has won the battle and has watched or skipped it.
    /// </summary>
    public virtual void DoSth() { }

    // ---------- not in use

    public BattleType battleType { get; } = battleType;
}

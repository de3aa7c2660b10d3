namespace Ordovan.GameLogic.UI;

/// <summary>
/// The contents of a battle report. The side of the player to whom the report belongs is on the left, whether they
/// attacked or defended.
/// </summary>
public sealed partial class BattleReport
{
    public FightResultType result { get; private init; }
    public ArmyFrame LeftArmy { get; } = new();
    public ArmyFrame RightArmy { get; } = new();

    /// <summary>The teams on the left side before the fight, as JSON.</summary>
    public string LeftTeams { get; private set; } = "";

    /// <summary>The teams on the right side before the fight, as JSON.</summary>
    public string RightTeams { get; private set; } = "";

    /// <summary>The result of the fight for each team on the left side.</summary>
    public IReadOnlyList<TeamResult> mLeftCampList { get; private set; } = [];

    /// <summary>The result of the fight for each team on the right side.</summary>
    public IReadOnlyList<TeamResult> mRightCampList { get; private set; } = [];

    /// <summary>Returns the hero at a position, or null.</summary>
    /// <param name="frameIndex">0 to 4 on the left, 5 to 9 on the right.</param>
    public HeroFrame? GetOneHeroInfo(bool isLeft, int frameIndex) =>
        (isLeft ? LeftArmy : RightArmy).heroList.Find(hero => hero.mIndex == frameIndex);

    /// <summary>
    /// The losses of the left side. A soldier who was healed during the fight and fell again counts once.
    /// </summary>
    public int Fallen => mLeftCampList.Sum(static team => team.loseSoliderCountSum - team.restoreSoliderCountSum);

    /// <summary>
    /// A text about what happened to the fallen soldiers of the left side. In challenges, in duels and in fights for a
    /// region of the player's own city, all of them recover. In the arena only the attacker's losses count for the next
    /// fight.
    /// </summary>
    public string Losses
    {
        get
        {
            var fallen = Fallen;
            var wounded = mLeftCampList.Sum(static team => team.wounderSoliderCountSum);
            if (fallen == 0 || summary.WasGuarded)
                return "";
            if (
                summary.AllRecover || summary is { mBattleType: BattleType.BT_ARENA, mBrrColSubType: ShowAttack.Defend }
            )
                return API.Text.GetUIString("BattleReportNursed", fallen);
            if (wounded == 0 || summary.mBattleType == BattleType.BT_ARENA)
                return API.Text.GetUIString("BattleReportFell", fallen);
            return API.Text.GetUIString("BattleReportWound", fallen, wounded);
        }
    }

    // ---------- not in use

    public int GetEnemyAverageLv() =>
        RightArmy.heroList.Count == 0
            ? 0
            : RightArmy.heroList.Sum(static hero => hero.Level) / RightArmy.heroList.Count;
}

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The contents of a battle report. The reader's own side is on the left, whether they attacked or defended.
/// </summary>
public sealed partial class BattleReport
{
    public FightResultType result { get; private init; }
    public ArmyFrame LeftArmy { get; } = new();
    public ArmyFrame RightArmy { get; } = new();

    /// <summary>What is left of each team on the reader's side after the fight.</summary>
    public IReadOnlyList<TeamResult> mLeftCampList { get; private set; } = [];

    public IReadOnlyList<TeamResult> mRightCampList { get; private set; } = [];

    public HeroFrame? GetOneHeroInfo(bool isLeft, int frameIndex) =>
        (isLeft ? LeftArmy : RightArmy).heroList.Find(hero => hero.mIndex == frameIndex);

    /// <summary>
    /// The losses of the reader's side. A soldier who was healed during the fight and fell again counts once.
    /// </summary>
    public int Fallen => mLeftCampList.Sum(static team => team.loseSoliderCountSum - team.restoreSoliderCountSum);

    /// <summary>
    /// A text about what happened to the fallen soldiers of the reader's side. In drills, in duels and in fights for a
    /// region of the player's own city, all of them recover. In the arena only the attacker's losses count for the next
    /// fight.
    /// </summary>
    public string Losses
    {
        get
        {
            var lost = Fallen;
            var wounded = mLeftCampList.Sum(static team => team.wounderSoliderCountSum);
            if (lost == 0 || unit.WasGuarded)
                return "";
            return unit.IsDrill || unit is { mBattleType: BattleType.BT_ARENA, mBrrColSubType: ShowAttack.Defend }
                    ? API.Text.GetUIString("BattleReportNursed", lost)
                : wounded == 0 || unit.mBattleType == BattleType.BT_ARENA
                    ? API.Text.GetUIString("BattleReportFell", lost)
                : API.Text.GetUIString("BattleReportWound", lost, wounded);
        }
    }

    // ---------- not in use

    public int GetEnemyAverageLv() =>
        RightArmy.heroList.Count == 0
            ? 0
            : RightArmy.heroList.Sum(static hero => hero.Level) / RightArmy.heroList.Count;
}

/// <summary>One side of a battle, with its gains and losses besides the fight.</summary>
public sealed class ArmyFrame
{
    /// <summary>A talent that a hero has learned from a book.</summary>
    /// <param name="genID">The hero who has the talent.</param>
    public sealed record FreeTalentData(string genID, string talentConfigID);

    public string playerName { get; set; } = "";
    public string allianceName { get; set; } = "";
    public int TeamMax { get; set; }
    public int formationId { get; set; }
    public List<HeroFrame> heroList { get; } = [];
    public int exploit { get; set; }

    /// <summary>
    /// The IDs of one side's buffs. Buffs and talents of the attacker are always on the left and those of the defender
    /// on the right, whoever reads the report.
    /// </summary>
    public List<string> buffIds { get; } = [];

    public List<FreeTalentData> freeTaList { get; } = [];

    // The experience that the player and their alliance gained. It is known only for the reader's own side.
    public int playerEXP { get; set; }
    public int alliaEXP { get; set; }

    /// <summary>The items that the army gained, with their number.</summary>
    public Dictionary<string, int> dropDic { get; } = [];

    public int levelInterval { get; set; }
    public float expPercent { get; set; }
    public PreLose? preLose { get; set; }

    // Lines for the report, already in the player's language.
    public string heroProp { get; set; } = "";
    public string exploitSpec { get; set; } = "";
    public List<string> paramContent { get; } = [];
}

/// <summary>A hero, with the values from before the battle.</summary>
/// <param name="mIndex">0 to 4 on the left, 5 to 9 on the right.</param>
public sealed record HeroFrame(string HeroId, int mIndex)
{
    public int position { get; init; }
    public int Level { get; init; }
    public int RankLevel { get; init; }
    public int redRankLevel { get; init; }
    public int TeamNumMax { get; init; }
    public int TeamNumCurrent => TeamNumMax;
    public int mSoldierType { get; init; }

    /// <summary>The text key for the hero's place in the formation.</summary>
    public string stationName { get; init; } = "";

    // The experience that the hero gained in the battle, and the level reached with it.
    public int Exp { get; set; }
    public int NewLevel { get; set; }
}

/// <summary>The soldiers that both sides lost to climate and terrain before the fight.</summary>
public sealed record PreLose(int attackLoseNum, int defenLoseNum, LayerSetting.TypeEnum layerTypeEnum, int climateID);

/// <summary>What a team did in the fight, and how many soldiers it has left. The attack time is in seconds.</summary>
/// <param name="armyPos">The hero's position, numbered like <see cref="HeroFrame.mIndex"/>.</param>
public sealed record TeamResult(int armyPos, int soliderCount)
{
    public bool isDead { get; init; }
    public int loseSoliderCountSum { get; init; }
    public int wounderSoliderCountSum { get; init; }
    public int restoreSoliderCountSum { get; init; }
    public int comAtkDamageSum { get; init; }
    public int teamSkillCountSum { get; init; }
    public float attackTimeSum { get; init; }
}

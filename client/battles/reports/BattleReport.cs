namespace Ordovan.GameLogic.UI;

/// <summary>A battle as its report tells it. The reader's own side is on the left, whichever attacked.</summary>
public sealed partial class BattleReport
{
    public FightResultType result { get; private init; }
    public ArmyFrame LeftArmy { get; } = new();
    public ArmyFrame RightArmy { get; } = new();
    /// <summary>What the fight left of each team.</summary>
    public IReadOnlyList<TeamResult> mLeftCampList { get; private set; } = [];
    public IReadOnlyList<TeamResult> mRightCampList { get; private set; } = [];

    public HeroFrame? GetOneHeroInfo(bool isLeft, int frameIndex) => (isLeft ? LeftArmy : RightArmy).heroList.Find(hero => hero.mIndex == frameIndex);

    /// <summary>Of the reader's side. Whoever was healed in the fight may have fallen again, and still is one man.</summary>
    public int Fallen => mLeftCampList.Sum(static team => team.loseSoliderCountSum - team.restoreSoliderCountSum);

    /// <summary>
    /// What became of those who fell on the reader's side, in words. Drills and fights before the own walls cost nobody his life; who attacks
    /// in the arena misses them until others join, and who defends fights at full strength each time.
    /// </summary>
    public string Losses
    {
        get
        {
            var (lost, wounded) = (Fallen, mLeftCampList.Sum(static team => team.wounderSoliderCountSum));
            if (lost == 0 || unit.WasGuarded) return "";
            return unit.IsDrill || unit is { mBattleType: BattleType.BT_ARENA, mBrrColSubType: ShowAttack.Defend } ? API.Text.GetUIString("BattleReportNursed", lost)
                : wounded == 0 || unit.mBattleType == BattleType.BT_ARENA ? API.Text.GetUIString("BattleReportFell", lost)
                : API.Text.GetUIString("BattleReportWound", lost, wounded);
        }
    }

    public int GetEnemyAverageLv() => RightArmy.heroList.Count == 0 ? 0 : RightArmy.heroList.Sum(static hero => hero.Level) / RightArmy.heroList.Count;
}

/// <summary>One side of a battle, with what it gained and lost besides.</summary>
public sealed class ArmyFrame
{
    /// <param name="genID">The hero whom it belongs to.</param>
    public sealed record FreeTalentData(string genID, string talentConfigID);

    public string playerName { get; set; } = "";
    public string allianceName { get; set; } = "";
    public int TeamMax { get; set; }
    public int formationId { get; set; }
    public List<HeroFrame> heroList { get; } = [];
    public int exploit { get; set; }
    /// <summary>These and the talents are the attacker's on the left, and the defender's on the right.</summary>
    public List<string> buffIds { get; } = [];
    public List<FreeTalentData> freeTaList { get; } = [];

    // Only the reader's own side has these.
    public int playerEXP { get; set; }
    public int alliaEXP { get; set; }
    /// <summary>Items and how many.</summary>
    public Dictionary<string, int> dropDic { get; } = [];
    public int levelInterval { get; set; }
    public float expPercent { get; set; }
    public PreLose? preLose { get; set; }
    /// <summary>Lines as players read them.</summary>
    public string heroProp { get; set; } = "";
    public string exploitSpec { get; set; } = "";
    public List<string> paramContent { get; } = [];
}

/// <summary>A hero as he came to the battle.</summary>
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
    /// <summary>A text key.</summary>
    public string stationName { get; init; } = "";

    // What the battle taught him, and how far that brought him.
    public int Exp { get; set; }
    public int NewLevel { get; set; }
}

/// <summary>Whom climate and ground cost an army before the first blow.</summary>
public sealed record PreLose(int attackLoseNum, int defenLoseNum, LayerSetting.TypeEnum layerTypeEnum, int climateID);

/// <param name="armyPos">As <see cref="HeroFrame.mIndex"/>.</param>
/// <param name="attackTimeSum">Seconds.</param>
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

namespace Ordovan.GameLogic.UI;

/// <summary>One side of a battle, with its gains and losses besides the fight.</summary>
public sealed class ArmyFrame
{
    /// <summary>A talent that a hero has learned from a book.</summary>
    /// <param name="genID">The hero who has the talent.</param>
    public sealed record FreeTalentData(string genID, string talentConfigID);

    public List<HeroFrame> heroList { get; } = [];

    /// <summary>The exploit that the army's player gained.</summary>
    public int exploit { get; set; }

    /// <summary>
    /// The IDs of one side's buffs: the attacker's in the left army and the defender's in the right one, whoever reads
    /// the report.
    /// </summary>
    public List<string> buffIds { get; } = [];

    /// <summary>
    /// The talents that one side's heroes have learned from books. The sides are the same as in <see cref="buffIds"/>.
    /// </summary>
    public List<FreeTalentData> freeTaList { get; } = [];

    // The prestige that the player and their alliance gained. It is known only for the reader's own side. The server
    // always sends 0 for the alliance.
    public int playerEXP { get; set; }
    public int alliaEXP { get; set; }

    /// <summary>The goods that the army gained, with their amount.</summary>
    public Dictionary<string, int> dropDic { get; } = [];

    /// <summary>
    /// The soldiers that both sides lost to climate and terrain before the fight. Only the left army has them. Null if
    /// the terrain isn't known.
    /// </summary>
    public PreLose? preLose { get; set; }

    // Lines for the report, already in the player's language.
    public string heroProp { get; set; } = "";
    public string exploitSpec { get; set; } = "";
    public List<string> paramContent { get; } = [];

    // ---------- not in use

    /// <summary>The difference in level that reduces the experience.</summary>
    public int levelInterval { get; set; }

    /// <summary>The factor by which <see cref="levelInterval"/> reduces the experience.</summary>
    public float expPercent { get; set; }

    // The windows take these values from the ReportSide.
    public string playerName { get; set; } = "";
    public string allianceName { get; set; } = "";
    public int formationId { get; set; }
    public int TeamMax { get; set; }
}

/// <summary>A hero, with the values from before the battle.</summary>
/// <param name="mIndex">0 to 4 on the left, 5 to 9 on the right.</param>
public sealed record HeroFrame(string HeroId, int mIndex)
{
    public int Level { get; init; }

    /// <summary>The quality of the hero's card. In some older reports, the number of stars instead.</summary>
    public int RankLevel { get; init; }

    /// <summary>The number of stars that the hero has gained through star cards.</summary>
    public int redRankLevel { get; init; }

    /// <summary>The number of the hero's soldiers before the battle.</summary>
    public int TeamNumMax { get; init; }

    /// <summary>The text key for the hero's place in the formation.</summary>
    public string stationName { get; init; } = "";

    // The experience that the hero gained in the battle, and the level reached with it.
    public int Exp { get; set; }
    public int NewLevel { get; set; }

    // ---------- not in use

    /// <summary>The hero's place in the formation.</summary>
    public int position { get; init; }

    /// <summary>The same as <see cref="TeamNumMax"/>.</summary>
    public int TeamNumCurrent => TeamNumMax;

    /// <summary>The kind and level of the hero's soldiers.</summary>
    public int mSoldierType { get; init; }
}

/// <summary>The soldiers that both sides lost to climate and terrain before the fight.</summary>
public sealed record PreLose(int attackLoseNum, int defenLoseNum, LayerSetting.TypeEnum layerTypeEnum, int climateID);

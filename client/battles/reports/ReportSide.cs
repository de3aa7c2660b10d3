namespace Ordovan.GameLogic.Net;

/// <summary>One side of a battle in a report, with the values from that time.</summary>
public sealed record ReportSide
{
    public int Formation { get; set; }

    /// <summary>The name of the player, or of an army that the game controls.</summary>
    public string Name { get; set; } = "";
    public string Alliance { get; set; } = "";

    /// <inheritdoc cref="ReportSideField.Leader"/>
    public string Leader { get; set; } = "";

    /// <summary>Not in use: the character of the hero whom the report shows.</summary>
    public int LeaderSuit { get; set; }
    public int LeaderLevel { get; set; }
    public int LeaderQuality { get; set; }

    /// <inheritdoc cref="ReportSideField.LeaderStars"/>
    public int LeaderStars { get; set; }

    public int SoldiersAfter { get; set; }
    public int SoldiersBefore { get; set; }

    /// <summary>The kind and level of the leader's soldiers, in one number.</summary>
    public int SoldierType { get; set; }

    /// <summary>
    /// The name with which the reports show this side, together with the alliance if there is one. A side without a
    /// name gets a general one.
    /// </summary>
    public string FullName
    {
        get
        {
            if (Name.Length == 0)
                return API.Text.GetUIString("UIBattleReport_Shoujun");
            return Alliance.Length > 0 ? API.Text.GetUIString("UIBattleReport_name_alliance", Name, Alliance) : Name;
        }
    }

    public string FormationName =>
        Tables.Get<DFormationSer>()?.GetFormationById(Formation) is { } row ? API.Text.GetUIString(row.Name) : "";

    /// <summary>The part of the soldiers who are left after the battle, from 0 to 1.</summary>
    public float ShareLeft => SoldiersBefore > 0 ? (float)SoldiersAfter / SoldiersBefore : 0;

    /// <summary>Reads a side from its fields in the text of a report.</summary>
    public static ReportSide Read(string[] fields)
    {
        return new()
        {
            Formation = Number(ReportSideField.Formation),
            Name = fields[(int)ReportSideField.Name],
            Alliance = fields[(int)ReportSideField.Alliance],
            Leader = fields[(int)ReportSideField.Leader],
            LeaderSuit = Number(ReportSideField.LeaderSuit),
            LeaderLevel = Number(ReportSideField.LeaderLevel),
            LeaderQuality = Number(ReportSideField.LeaderQuality),
            LeaderStars = Number(ReportSideField.LeaderStars),
            SoldiersAfter = Number(ReportSideField.SoldiersAfter),
            SoldiersBefore = Number(ReportSideField.SoldiersBefore),
            SoldierType = Number(ReportSideField.SoldierType),
        };

        int Number(ReportSideField field) => Tolerant.Int(fields[(int)field]);
    }
}

namespace Ordovan.GameLogic.Net;

/// <summary>
/// Experience of a hero in the idle rewards. The client doesn't read its values, because a property of the player has the
/// sum.
/// </summary>
public sealed class BattleFieldGuaHeroExpData : IRecordRow
{
    public string strHeroUid { get; set; } = "";

    /// <summary>The hero's configuration id.</summary>
    public string strHeroCfgId { get; set; } = "";
    public int addExp { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        strHeroUid = vStore.GetString();
        strHeroCfgId = vStore.GetString();
        addExp = vStore.GetInt();
    }
}

/// <summary>
/// The record of the heroes' experience in the idle rewards that the player hasn't collected yet.
/// </summary>
public sealed class BattleFieldGuaHeroExpRecord()
    : Record<BattleFieldGuaHeroExpData>(RecordNameDefine.BATTLEFIELD_HERO_REC);

namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DSerMgr
{
    public SoldierSubTypeLvSerializer? SoldierSubTypeLvSer => Tables.Get<SoldierSubTypeLvSerializer>();
    public DlanguageSer? LanguageSer => Tables.Get<DlanguageSer>();
    public DSubSoldierTypeInfoSer? SubSoldierTypeInfoSer => Tables.Get<DSubSoldierTypeInfoSer>();
    public DFormationUpSer? FormationUpSer => Tables.Get<DFormationUpSer>();
    public DSoldierEvoSer? DSoEvoSer => Tables.Get<DSoldierEvoSer>();
    public DRankChallengeRewardSer? DRankChaRewardSer => Tables.Get<DRankChallengeRewardSer>();

    public int GetCityNpcRandCount(int type, int level) => NPCConfSerializer?.GetCount(type, level) ?? 0;

    public int GetGridNpcRandCount(int type, int level) => GridNPCConfSerializer?.GetCount(type, level) ?? 0;

    public DRankChallengeInfo? GetByID(DRankChaLevel rankChaLv, int id) => RankChallenge(rankChaLv)?.GetByID(id);

    public DRankChallengeInfo? GetBySoldierNo(DRankChaLevel rankChaLv, List<SoldierSubClassEnum> soldierno) =>
        RankChallenge(rankChaLv)?.GetBySoldierNo(soldierno);
}

namespace Ordovan.GameLogic.Service;

/// <summary>A summary of the player's own alliance, as the server sends it.</summary>
public sealed class AllianceInfo
{
    const int First = 3;

    public string Name = "", LeaderName = "", Notice = "", shortName = "";
    public int Level, CurrentNum, MaxNum, ApplyNum, UnderLeaderTrans, State, DiplomacyApplyNum, ColorId = -1, CityCount, Region, PlayerApplyLv = -1,
        CloseDiplomacy = -1, AllianceOrderAmount, AncientCountry = -1;
    public long CurrentExp, MaxExp;

    public static AllianceInfo Read(VarStore args)
    {
        args.Position = First;
        return new()
        {
            Name = args.GetWideStr(), LeaderName = args.GetWideStr(), Level = args.GetInt(), CurrentNum = args.GetInt(), MaxNum = args.GetInt(),
            CurrentExp = args.GetInt64(), MaxExp = args.GetInt(), Notice = args.GetWideStr(), ApplyNum = args.GetInt(),
            UnderLeaderTrans = args.GetInt(), State = args.GetInt(),
            DiplomacyApplyNum = args.GetInt(), ColorId = args.GetInt(), shortName = args.GetWideStr(), CityCount = args.GetInt(), Region = args.GetInt(),
            PlayerApplyLv = args.GetInt(),
            CloseDiplomacy = args.GetInt(), AllianceOrderAmount = args.GetInt(), AncientCountry = args.GetInt(),
        };
    }
}

namespace Ordovan.GameLogic.Service;

/// <summary>A summary of the player's own alliance, as the server sends it.</summary>
public sealed class AllianceInfo
{
    const int First = 3;

    public string Name = "";
    public string LeaderName = "";
    public string Notice = "";
    public string shortName = "";
    public int Level;
    public int CurrentNum;
    public int MaxNum;
    public int ApplyNum;
    public int UnderLeaderTrans;
    public int State;
    public int DiplomacyApplyNum;
    public int ColorId = -1;
    public int CityCount;
    public int Region;
    public int PlayerApplyLv = -1;
    public int CloseDiplomacy = -1;
    public int AllianceOrderAmount;
    public int AncientCountry = -1;
    public long CurrentExp;
    public long MaxExp;

    public static AllianceInfo Read(VarStore args)
    {
        args.Position = First;
        return new()
        {
            Name = args.GetWideStr(),
            LeaderName = args.GetWideStr(),
            Level = args.GetInt(),
            CurrentNum = args.GetInt(),
            MaxNum = args.GetInt(),
            CurrentExp = args.GetInt64(),
            MaxExp = args.GetInt(),
            Notice = args.GetWideStr(),
            ApplyNum = args.GetInt(),
            UnderLeaderTrans = args.GetInt(),
            State = args.GetInt(),
            DiplomacyApplyNum = args.GetInt(),
            ColorId = args.GetInt(),
            shortName = args.GetWideStr(),
            CityCount = args.GetInt(),
            Region = args.GetInt(),
            PlayerApplyLv = args.GetInt(),
            CloseDiplomacy = args.GetInt(),
            AllianceOrderAmount = args.GetInt(),
            AncientCountry = args.GetInt(),
        };
    }
}

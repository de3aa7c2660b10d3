namespace Ordovan.GameLogic.Service;

// Values that nothing reads.
public sealed partial class AllianceInfo
{
    public string shortName => message?.ShortName ?? "";

    /// <summary>1 while the leadership is being handed over, otherwise 0.</summary>
    public int UnderLeaderTrans => message?.IsHandingOver == true ? 1 : 0;

    /// <summary>The alliance's rank, as a number of <see cref="GuildLevel"/>.</summary>
    public int State => message?.State ?? 0;

    /// <summary>The number of famous cities that the alliance holds.</summary>
    public int CityCount => message?.FamousCities ?? 0;

    /// <summary><see cref="IsClosed"/> as a number.</summary>
    public int CloseDiplomacy => IsClosed ? 1 : 0;

    /// <summary>The leader's old nation, as a number of <see cref="LandType"/>; 0 for none.</summary>
    public int AncientCountry => message?.OldNation ?? 0;
}

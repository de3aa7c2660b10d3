namespace Ordovan.GameLogic.Net;

// Members that nothing calls yet.
public sealed partial class ArmyInfo
{
    /// <summary>The value that the server sends for <see cref="CanBeCalledHome"/>. 0 means that the army can.</summary>
    public int nCanWithdraw => _nCanWithdraw;

    /// <summary>The number of soldiers that the army can have.</summary>
    public int nSoldiersMax => _nSoldiersMax;

    /// <summary>The server time at which the army began to build. The server never sets it.</summary>
    public long ArmyBeginBuildTime => _ArmyBeginBuildTime;

    /// <summary>The x coordinate of the singularity that the army studies. The server never sets it.</summary>
    public int SingularytyX => _SingularytyX;

    /// <summary>The y coordinate of the singularity that the army studies. The server never sets it.</summary>
    public int SingularytyY => _SingularytyY;

    /// <summary>How much the army has studied the singularity. The server never sets this.</summary>
    public float SingularityValue => _SingularityValue;

    /// <summary>The id of the trade house to which the fleet's errand leads, or 0.</summary>
    public int TradeHouseTalkDstTradeID => _TradeHouseTalkDstTradeID;

    /// <summary>The id of the task that the fleet is doing for a trade house, or 0.</summary>
    public int TradeHouseTalkTaskID => _TradeHouseTalkTaskID;

    /// <summary>The place to which the trade fleet returns. The server never sets it.</summary>
    public string TradeHouseTalkTaskReturnPos => _TradeHouseTalkTaskReturnPos;

    public int Capacity => _Capacity;

    /// <summary>Sets the values of an army that exists only in the client.</summary>
    public void SetTempData(
        string armyUID,
        string campGenUID,
        string cityUID,
        ARMY_STATIC_STATUS status,
        long hurtTime,
        long tiredTime
    )
    {
        _strUID = armyUID;
        _generalUID = campGenUID;
        _strCityUID = cityUID;
        _Status = (int)status;
        _nArmyHurtTime = hurtTime;
        _nArmyTiredToTime = tiredTime;
    }
}

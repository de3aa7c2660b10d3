namespace Ordovan.GameLogic.RedPoint;

public sealed class RedPointManager
{
    public void Init() { }
    public void Update() { }
    public void Destroy() { }
    public bool RegisterInnerCityRedPoint(RedPointType kind, VirtualCityObject city) => false;
    public bool UnRegisterInnerCityRedPoint(RedPointType kind) => false;
    /// <summary>Whether something of this kind waits for the player.</summary>
    public bool GetRedResult(RedPointType kind) => false;
    public int GetRedNum(RedPointType kind) => 0;
}

public enum RedPointType
{
    NONE = 0, RED_TYPE_PUB = 3, RED_TYPE_TRADE = 10, RED_TYPE_INFREDIF = 11, RED_TYPE_CAVREDIF = 12, ED_TYPE_ARCREDIF = 13, RED_TYPE_TAXTION = 14,
    RED_TYPE_FORCERES = 15, RED_TYPE_UNLOCK_AREA = 19, HERO_ASSIST = 42, RED_TYPE_RANK_SEABORNETRADE = 52,
}

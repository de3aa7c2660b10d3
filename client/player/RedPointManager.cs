namespace Ordovan.GameLogic.RedPoint;

public sealed class RedPointManager
{
    public void Init() { }
    public void Update() { }
    public void Destroy() { }
    public bool RegisterInnerCityRedPoint(RedPointType kind, VirtualCityObject city) => false;
    public bool UnRegisterInnerCityRedPoint(RedPointType kind) => false;
    /// <summary>Whether something of this kind waits for the player.</summary>
    public bool GetRedResult(RedPointType kind) => GetRedResult(kind, out var on) && on;
    /// <returns>False when nobody watches that kind.</returns>
    public bool GetRedResult(RedPointType type, out bool result) => result = false;
    public int GetRedNum(RedPointType kind) => 0;
}

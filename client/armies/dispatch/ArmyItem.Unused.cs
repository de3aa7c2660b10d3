namespace Ordovan.GameLogic.Scene.World;

// The older names of the values of the army's way.
public sealed partial record ArmyItem
{
    public int CanReach => (int)Way.Reach;
    public long Timer => Way.Seconds;
    public string StrTimer => Way.TimeText;
    public List<IntVector2>? areaList => Way.Route;
}

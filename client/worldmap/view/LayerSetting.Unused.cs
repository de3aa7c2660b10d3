namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public static partial class LayerSetting
{
    /// <summary>Returns false for lakes, mountains and rivers, and true for all other kinds of terrain.</summary>
    public static bool IsWalkableLayer(TypeEnum enumVal)
    {
        if (enumVal is not (TypeEnum.Lake or TypeEnum.Mountain or TypeEnum.SnowMountain or TypeEnum.River))
            return true;
        LogHelper.LogWarning("TypeEnum is Error !");
        return false;
    }
}

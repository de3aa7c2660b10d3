/*
 * Empties the crossing arrays and then drops the shared instance that holds them.
 */
namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class ConnectElementData
{
    public Pass[] passData = [];

    public static void DestroyIns()
    {
        s_Data?.ClearData();
        // While this is null, the next Get runs the loader again.
        s_Data = null;
    }

    public void ClearData()
    {
        pierData = [];
        bridgeData = [];
        passData = [];
    }
}

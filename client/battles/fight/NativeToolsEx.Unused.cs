using Outside.Battle;

namespace Ordovan.GameLogic.Scene.Fight;

// Members that nothing calls yet.
public static partial class NativeToolsEx
{
    /// <summary>Unloads the rules, so that the next battle loads all of them again.</summary>
    public static void UnLoadBattleData()
    {
        loadedTexts.Clear();
        BattleTexts.Drop(Library);
    }

    public static int GetBattleResultInt(long battle) => Library.NativeGetBattleResultInt(battle);

    public static float GetActorRadius(long actor) => Library.NativeGetActorRadius(actor);

    public static float GetActorCollisionRadius(long actor) => Library.NativeGetActorCollisionRadius(actor);
}

namespace Ordovan.GameLogic.Scene.World;

/// <summary>The pool of fires on damaged buildings.</summary>
public sealed class BuildOnFirePool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.EffectsUIPath + "Effect_Build_OnFire");
}

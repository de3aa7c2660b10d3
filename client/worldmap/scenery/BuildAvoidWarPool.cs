namespace Ordovan.GameLogic.Scene.World;

/// <summary>The pool of shields over buildings that can't be attacked.</summary>
public sealed class BuildAvoidWarPool : AutoPrefabPools
{
    public override void Load() => Load(ResourceDefine.EffectsUIPath + "Effect_Build_AvoidWar");
}

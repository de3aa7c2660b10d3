namespace Ordovan.GameLogic.Scene.World;

/// <summary>Not in use. One effect for several users, such as a battle's mark for all its marches.</summary>
public abstract partial class SingleEffect(string id, float timeline) : DynamicEffect(id, timeline)
{
    int refCount = 1;
}

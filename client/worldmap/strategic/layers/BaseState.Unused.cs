namespace Ordovan.GameLogic.Tools;

// Another name for a member, which nothing uses yet.
public abstract partial class BaseState
{
    protected void SetTextureState(MapTools.UnitMap colors) => SetColors(colors);
}

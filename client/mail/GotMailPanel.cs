namespace Ordovan.GameLogic.UI;

/// <summary>The animation of a letter that flies to the mail button.</summary>
[Layout("GotMailPanel")]
public sealed class GotMailPanel : IPanel
{
    const float ToScale = 10;

    static readonly Vector3 small = new(0.1f);

    [Child("Content/Item")]
    SceneObject mItem = null!;

    FlyEffect? flight;
    Vector3? begin;

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        flight?.RemoveEventListeners();
        flight = new();
        flight.On(FlyEffect.OnFlyFinish, Close);
        begin ??= mItem.Transform.LocalPosition;
        (mItem.Transform.LocalPosition, mItem.Transform.LocalScale) = (begin.Value, small);
        flight.ToCounter(mItem, "Mail", ToScale);
    }

    public override void OnDestroy()
    {
        flight?.RemoveEventListeners();
        base.OnDestroy();
    }
}

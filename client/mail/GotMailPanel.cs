namespace Ordovan.GameLogic.UI;

/// <summary>The animation of a letter that flies to the mail button.</summary>
[Layout("GotMailPanel")]
public sealed class GotMailPanel : IPanel
{
    /// <summary>How many times larger the letter becomes during the flight.</summary>
    const float Growth = 10;

    static readonly Vector3 startScale = new(0.1f);

    [Child("Content/Item")]
    SceneObject mItem = null!;

    FlyEffect? flight;

    /// <summary>The place of the letter in the layout, from which each flight starts.</summary>
    Vector3? startPosition;

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        flight?.RemoveEventListeners();
        flight = new();
        flight.On(FlyEffect.OnFlyFinish, Close);
        startPosition ??= mItem.Transform.LocalPosition;
        mItem.Transform.LocalPosition = startPosition.Value;
        mItem.Transform.LocalScale = startScale;
        flight.ToCounter(mItem, "Mail", Growth);
    }

    public override void OnDestroy()
    {
        flight?.RemoveEventListeners();
        base.OnDestroy();
    }
}

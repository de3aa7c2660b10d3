namespace Ordovan.GameLogic.UI;

/// <summary>The settings of a floating number.</summary>
/// <param name="Height">The height of the flight, in the number's local units.</param>
/// <param name="OffSet">The maximum of a random value that is added to the height.</param>
/// <param name="Prefix">Not used here, like <paramref name="Symbol"/>. Both are meant for the code that creates the
/// number widget.</param>
/// <param name="UseAphla">Whether the number grows for a moment before it rises.</param>
public sealed record FlowNumTextData(
    float Height = 50,
    float OffSet = 10,
    string Prefix = "num_hx_",
    bool Symbol = false,
    bool UseAphla = false
);

/// <summary>A number that pops up and floats away. It sends an event when it has finished, and can be reused.</summary>
public sealed class FlowNumText(FlowNumTextData? textData, NumText? text) : EventDispatcher
{
    /// <summary>The event that is sent when the number has finished.</summary>
    public const int OnFlyFinish = 10001;
    const float PopSeconds = 0.25f;
    const float RiseSeconds = 1;
    const float PopScale = 1.2f;
    const float EndScale = 0.5f;

    public FlowNumText(FlowNumTextData? textData, SceneObject? go)
        : this(textData, go?.Get<NumText>()) { }

    public FlowNumTextData? TextData { get; set; } = textData;
    public NumText? mNumText { get; set; } = text;

    public void Play(Vector3 Position, int Num)
    {
        if (TextData is null)
            LogHelper.LogWarning("FlowNumText::Play() TextData==null");
        else if (mNumText is null)
            LogHelper.LogWarning("FlowNumText::Play() mNumText==null");
        else
        {
            mNumText.Transform.LocalPosition = Position;
            mNumText.Num = Num;
            if (!TextData.UseAphla)
            {
                Fly(Vector3.One);
                return;
            }
            mNumText.Transform.LocalScale = Vector3.One;
            TweenScale.Begin(mNumText.Owner, PopSeconds, new(PopScale)).Finished.Add(() => Fly(Vector3.One));
        }
    }

    public void Fly(Vector3 Scale)
    {
        if (TextData is null || mNumText is null)
            return;
        var rise = TextData.Height + GameLoop.Random.NextSingle() * TextData.OffSet;
        mNumText.Transform.LocalScale = Scale;
        TweenScale.Begin(mNumText.Owner, PopSeconds, Scale * EndScale);
        TweenPosition
            .Begin(mNumText.Owner, RiseSeconds, mNumText.Transform.LocalPosition + new Vector3(0, rise, 0))
            .Finished.Add(OnFinish);
    }

    public void OnFinish() => Raise(OnFlyFinish, this);

    public override void Destroy()
    {
        base.Destroy();
        EngineObject.Destroy(mNumText?.Owner);
    }
}

/// <summary>
/// A picture that grows for a moment and flies to the counter of its reward. It sends an event when it has arrived.
/// </summary>
public sealed class FlyEffect : EventDispatcher
{
    /// <summary>The event that is sent when the picture has arrived.</summary>
    public const int OnFlyFinish = 10001;
    const float PopSeconds = 0.25f;
    const float FlySeconds = 1;
    const float PopScale = 1.2f;

    /// <summary>Lets an object grow for a moment and then fly to a position.</summary>
    /// <param name="soure">The object that flies. Pass a copy if the original should stay.</param>
    /// <param name="TargetPos">The target position, relative to the object's parent.</param>
    public void CopyItem(SceneObject? soure, Vector3 TargetPos, float toScale)
    {
        if (soure is null)
            return;
        // Stop an earlier flight: its end would hide the object.
        if (soure.Get<TweenPosition>() is { } earlier)
            earlier.Enabled = false;
        var scale = soure.Transform.LocalScale;
        TweenScale
            .Begin(soure, PopSeconds, scale * PopScale)
            .Finished.Add(() =>
            {
                TweenPosition.Begin(soure, FlySeconds, TargetPos).Finished.Add(OnFinish);
                soure.Transform.LocalScale = scale;
                TweenScale.Begin(soure, PopSeconds, scale * toScale);
            });
    }

    /// <summary>Lets an object fly to the counter on the main screen that belongs to the reward.</summary>
    public void ToCounter(SceneObject flying, object what, float toScale)
    {
        var place = CounterOf(what);
        var local = Vector2.Zero;
        if (Canvases.IsRightToLeft)
            place.X = Screen.Width - place.X;
        if (flying.Transform.Parent is CanvasRect parent)
            parent.ScreenToLocal(place, flying.GetAbove<Canvas>()?.Camera, out local);
        CopyItem(flying, new(local, 0), toScale);
    }

    /// <summary>
    /// Returns the position of a counter in pixels, for a screen that isn't mirrored. The game's settings measure it
    /// from the screen's edges in units of 1280 x 720; negative values count from the right and the upper edge.
    /// </summary>
    public static Vector2 CounterOf(object what)
    {
        if (!API.StringHelper.TryParseVector3(API.Text.GetGameConfigString("FlyTarget_" + what), out var place))
            return new Vector2(Screen.Width, Screen.Height) / 2;
        // The settings were measured on a main screen that is 10% larger in its own units, and very wide screens draw
        // it even larger.
        const float measured = 1.1f;
        place *= Helper.GUI.GetPanel<MainPanel>()?.Canvas is { } screen
            ? screen.Scale * measured
            : Canvas.ScaleFor(new(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT));
        return new(place.X < 0 ? Screen.Width + place.X : place.X, place.Y < 0 ? Screen.Height + place.Y : place.Y);
    }

    public void OnFinish() => Raise(OnFlyFinish);
}

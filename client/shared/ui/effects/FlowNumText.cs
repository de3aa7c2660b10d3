namespace Ordovan.GameLogic.UI;

/// <summary>How numbers float up.</summary>
/// <param name="Height">How far, in the number's own units.</param>
/// <param name="OffSet">Up to so much further, by chance.</param>
/// <param name="Prefix">For whoever sets up the number widget, as is <paramref name="Symbol"/>.</param>
/// <param name="UseAphla">Pops before it rises.</param>
public sealed record FlowNumTextData(float Height = 50, float OffSet = 10, string Prefix = "num_hx_", bool Symbol = false, bool UseAphla = false);

/// <summary>Lets a number pop up and float away, and tells when it is gone. It can be used again and again.</summary>
public sealed class FlowNumText(FlowNumTextData? textData, NumText? text) : EventDispatcher
{
    public const int OnFlyFinish = 10001;
    const float PopSeconds = 0.25f, RiseSeconds = 1, PopScale = 1.2f, EndScale = 0.5f;

    public FlowNumText(FlowNumTextData? textData, SceneObject? go) : this(textData, go?.Get<NumText>()) { }

    public FlowNumTextData? TextData { get; set; } = textData;
    public NumText? mNumText { get; set; } = text;

    public void Play(Vector3 Position, int Num)
    {
        if (TextData is null) LogHelper.LogWarning("FlowNumText::Play() TextData==null");
        else if (mNumText is null) LogHelper.LogWarning("FlowNumText::Play() mNumText==null");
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
        if (TextData is null || mNumText is null) return;
        var rise = TextData.Height + GameLoop.Random.NextSingle() * TextData.OffSet;
        mNumText.Transform.LocalScale = Scale;
        TweenScale.Begin(mNumText.Owner, PopSeconds, Scale * EndScale);
        TweenPosition.Begin(mNumText.Owner, RiseSeconds, mNumText.Transform.LocalPosition + new Vector3(0, rise, 0)).Finished.Add(OnFinish);
    }

    public void OnFinish()
    {
        var self = VarStore.CreateVarStore();
        self.AddObject(this);
        DispatchEvent(new BubbleEvent(OnFlyFinish, self));
    }

    public override void Destroy()
    {
        base.Destroy();
        EngineObject.Destroy(mNumText?.Owner);
    }
}

/// <summary>Lets a picture pop and fly to where its reward is counted, and tells when it is there.</summary>
public sealed class FlyEffect : EventDispatcher
{
    public const int OnFlyFinish = 10001;
    const float PopSeconds = 0.25f, FlySeconds = 1, PopScale = 1.2f;

    /// <param name="soure">Flies itself: pass a copy.</param>
    /// <param name="TargetPos">Below its parent.</param>
    public void CopyItem(SceneObject? soure, Vector3 TargetPos, float toScale)
    {
        if (soure is null) return;
        // It may still be on an earlier way, whose end would take it out of sight.
        if (soure.Get<TweenPosition>() is { } earlier) earlier.Enabled = false;
        var scale = soure.Transform.LocalScale;
        TweenScale.Begin(soure, PopSeconds, scale * PopScale).Finished.Add(() =>
        {
            TweenPosition.Begin(soure, FlySeconds, TargetPos).Finished.Add(OnFinish);
            soure.Transform.LocalScale = scale;
            TweenScale.Begin(soure, PopSeconds, scale * toScale);
        });
    }

    /// <summary>To where the main screen counts such things, wherever its window has it.</summary>
    public void ToCounter(SceneObject flying, object what, float toScale)
    {
        var (place, local) = (CounterOf(what), Vector2.Zero);
        if (Canvases.FromRight) place.X = Screen.Width - place.X;
        if (flying.Transform.Parent is CanvasRect parent) parent.ScreenToLocal(place, flying.GetAbove<Canvas>()?.Eye, out local);
        CopyItem(flying, new(local, 0), toScale);
    }

    /// <summary>
    /// In pixels of a screen that is no mirror. The game's settings count from its edges, in units of 1280 x 720: below 0 from the right one
    /// and from the upper one.
    /// </summary>
    public static Vector2 CounterOf(object what)
    {
        if (!API.StringHelper.TryParseVector3(API.Text.GetGameConfigString("FlyTarget_" + what), out var place)) return new Vector2(Screen.Width, Screen.Height) / 2;
        // They were measured on a main screen that is a tenth larger in its own units, and on very wide screens it is drawn larger still.
        const float measured = 1.1f;
        place *= Helper.GUI.GetPanel<MainPanel>()?.Canvas is { } screen ? screen.Scale * measured
            : Canvas.ScaleFor(new(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT));
        return new(place.X < 0 ? Screen.Width + place.X : place.X, place.Y < 0 ? Screen.Height + place.Y : place.Y);
    }

    public void OnFinish() => DispatchEvent(new BubbleEvent(OnFlyFinish));
}

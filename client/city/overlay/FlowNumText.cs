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
        {
            LogHelper.LogWarning("FlowNumText::Play() TextData==null");
            return;
        }
        if (mNumText is null)
        {
            LogHelper.LogWarning("FlowNumText::Play() mNumText==null");
            return;
        }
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

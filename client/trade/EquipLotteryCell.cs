namespace Ordovan.GameLogic.UI;

/// <summary>A box of a returned fleet, which the player can open to get a random reward.</summary>
[Layout("EquipLotteryCell")]
public sealed class EquipLotteryCell : ScrollCellBase
{
    /// <summary>Raised with the data of the box that the player wants to open.</summary>
    public const int ON_CLICK_ITEM = 12344;

    const string AtlasName = "TreasureBox";
    const int FirstFrame = 10001;
    const int FrameCount = 8;
    const int FramesPerSecond = 22;
    const int RewardFrame = 3;
    const float RewardGrowthSeconds = 0.5f;

    [Child("Box")]
    CImage mBoxImg = null!;

    [Child("Box")]
    CButton mBoxBtn = null!;

    [Child("GetEffect")]
    SceneObject mBoxEffect = null!;

    [Child("PropItem")]
    PropItemBase mItem = null!;

    CImageAnimation mBoxAni = null!;

    public override void Init()
    {
        base.Init();
        mBoxAni = mBoxImg.Owner.Get<CImageAnimation>() ?? mBoxImg.Owner.Add<CImageAnimation>();
        mBoxAni.Enabled = false;
        mBoxAni.frames =
        [
            .. Enumerable
                .Range(FirstFrame, FrameCount)
                .Select(static frame => AtlasManager.Instance.GetSprite(AtlasName, frame.ToString()))
                .OfType<Sprite>(),
        ];
        mBoxAni.loop = false;
        mBoxAni.framerate = FramesPerSecond;
        mBoxAni.keyEvent = true;
        mBoxAni.keyIndex = RewardFrame;
        mBoxAni.On(DispatchEventDefine.SPRITE_ANIMATION_EVENT_KEY, ShowReward);
        mBoxBtn.Clicked.Add(OnClickBox);
    }

    void OnClickBox()
    {
        if (m_data is EquipLotteryCellData { obtained: false })
            Raise(ON_CLICK_ITEM, m_data);
    }

    public override void SetData(object? value)
    {
        var isOpening =
            (m_data as EquipLotteryCellData)?.slot == (value as EquipLotteryCellData)?.slot && mBoxAni.Enabled;
        base.SetData(value);
        // Don't interrupt the animation of an opening box.
        if (value is not EquipLotteryCellData box || isOpening)
            return;
        mBoxEffect.SetActive(false);
        mItem.Owner.SetActive(box is { obtained: true, bShowEquip: false });
        mItem.Transform.LocalScale = Vector3.One;
        if (box.rewardID.Length > 0)
        {
            mItem.Init();
            mItem.SetData(box.rewardID, box.rewardCount);
        }
        mBoxAni.frameIndex = box is { obtained: true, bShowEquip: false } ? FrameCount - 1 : 0;
        if (mBoxAni.frames.ElementAtOrDefault(mBoxAni.frameIndex) is { } frame)
            mBoxImg.OverrideSprite = frame;
        if (box.bShowEquip)
            mBoxAni.Play();
    }

    void ShowReward()
    {
        mItem.Owner.SetActive(true);
        mItem.Transform.LocalScale = default;
        TweenScale.Begin(mItem.Owner, RewardGrowthSeconds, Vector3.One);
        mBoxEffect.SetActive(true);
    }

    public override void Destroy()
    {
        mBoxAni.RemoveEventListeners();
        mItem.Destroy();
        base.Destroy();
    }
}

/// <summary>A box of a returned fleet, and its content once it is open.</summary>
public sealed record EquipLotteryCellData(int srcTradeID, int slot, bool obtained, string rewardID, int rewardCount)
{
    /// <summary>Whether the box has just been opened, so that its animation must be played.</summary>
    public bool bShowEquip { get; init; }
}

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The card of a hero, or of another item that is shown as a card. It fades in once its picture is loaded. Without an
/// action of its own, a click shows the details.
/// </summary>
public sealed partial class HeroItem : Component
{
    const float FadeSeconds = 0.08f;
    const string UnknownCard = "unlock";
    const float OneLineHeight = 20;
    const float TwoLinesHeight = 32;

    static readonly Color recoveringColor = new(1, 0.45f, 0.38f);
    static readonly Color busyColor = Colors.White;

    [Child("Hero/Component/Mask")]
    SceneObject mPhotoPlace = null!;

    [Child("Hero/Component/Mask/Icon")]
    CPhotoImage mFullPhotoImg = null!;

    [Child("Hero/Component/MaskItem")]
    SceneObject mItemPlace = null!;

    [Child("Hero/Component/MaskItem/ItemPic")]
    CRawImage mRawFullImage = null!;

    [Child("Hero/Component/Effect/{0}", From = HeroQuality.Good, To = HeroQuality.Best)]
    SceneObject[] mEffects = null!;

    [Child("Hero/Component/Gray")]
    SceneObject mGrayGo = null!;

    [Child("Hero/Component/Frame")]
    CImage mFrame = null!;

    [Child("Hero/Component/sodiertype")]
    CImage mSodierType = null!;

    [Child("Hero/Component/LvBg")]
    SceneObject mLvBGObj = null!;

    [Child("Hero/Component/lvl")]
    CText mLvl = null!;

    [Child("Hero/Component/nameBg")]
    SceneObject NameBg = null!;

    [Child("Hero/Component/nameBg/name")]
    CText mName = null!;

    [Child("Hero/Component/stars")]
    Transform mLayout = null!;

    [Child("Hero/Component/Amount")]
    CText mTextAmount = null!;

    [Child("Hero/Component/cost")]
    CText mCost = null!;

    [Child("state/Text")]
    CText mTextState = null!;

    [Child("state/Time")]
    CanvasRect mTime = null!;

    [Child("state/Time/TextTime")]
    CText mTextTime = null!;

    [Child("PercentBG")]
    SceneObject mBGPercent = null!;

    [Child("PercentBG/Percent")]
    CText mTextPercent = null!;

    CButton? mButton;
    Action? OnClickCallBack;
    Action<bool, VarStore?>? mOnLoadedCallBack;

    /// <summary>The current picture, which may still be loading: a hero's photo or an item.</summary>
    (bool Photo, string Name)? currentPicture;

    public General? mGeneral { get; private set; }

    /// <summary>
    /// Prepares the card, and sets the action for a click. Without an action, a click shows the details.
    /// </summary>
    public void Init(Action? callBack = null)
    {
        if (mButton is null)
        {
            Layouts.Bind(this, Owner);
            mButton = Owner.Get<CButton>();
            mButton?.Clicked.Add(() => OnClickCallBack?.Invoke());
        }
        OnClickCallBack = callBack ?? OnShowPropDetail;
        ClearData();
    }

    /// <summary>Shows a hero, or another item as a card.</summary>
    /// <param name="showPhotoByGained">Whether to cover cards that the player has never had. This applies to the card
    /// book only.</param>
    /// <param name="CallBack">Called when the picture is shown.</param>
    public void SetData(General? gen, bool showPhotoByGained, Action<bool, VarStore?>? CallBack = null)
    {
        ClearData();
        mGeneral = gen;
        if (gen is null)
        {
            LogHelper.LogError("A hero card was given no hero.");
            return;
        }
        mOnLoadedCallBack = CallBack;
        var card = DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(gen.strID);
        ShowName(API.Text.GetNameString(gen.strID) + (API.Setting.ShowObjIndex ? $" {gen.objIndex}" : ""), gen.strID);
        SetLv(gen.nLevel > 0 && ShowSoldierTypeIcon(gen.nCardType) ? API.Text.GetUIString("UI_Level", gen.nLevel) : "");
        SetAmount(gen.nAmount > 0 ? Wording.FullAmount(gen.nAmount) : "");
        ShowSoldiers(
            gen.nSoldierLvType != 0 ? gen.nSoldierLvType : card?.SoldierLvType ?? 0,
            ShowSoldierTypeIcon(gen.nCardType)
        );
        ShowQuality(gen.nColor, gen.nStage);
        ShowChance(gen.pubPercent);
        ShowPicture(
            !gen.InHandBook
            || !showPhotoByGained
            || API.DataService.Running<GeneralInfoService>()?.IsUncovered(gen) != false
                ? card
                : null,
            gen.nColor
        );
    }

    public void ClearData()
    {
        Countdown.End(mTextTime);
        ShowTime(false);
        mCost.Owner.SetActive(false);
        mOnLoadedCallBack = null;
        mTextState.text = "";
    }

    public void SetLv(string level)
    {
        mLvl.text = level;
        mLvl.Owner.SetActive(level.Length > 0);
        mLvBGObj.SetActive(level.Length > 0);
    }

    /// <summary>Hides level and name, for cards that are too small to read them.</summary>
    public void HideLevelAndName()
    {
        SetLv("");
        HideName();
    }

    /// <summary>Hides the name, for places that show it beside the card.</summary>
    public void HideName()
    {
        NameBg.SetActive(false);
        PlaceAmount(0);
    }

    /// <summary>Moves the amount above the name, or to the place of a hidden name.</summary>
    /// <param name="offset">The distance from the lower edge of the name.</param>
    void PlaceAmount(float offset) =>
        mTextAmount.Box.AnchoredPosition = mTextAmount.Box.AnchoredPosition with
        {
            Y = ((CanvasRect)NameBg.Transform).AnchoredPosition.Y + offset,
        };

    /// <summary>Shows an amount above the name. Cards with an amount have no level.</summary>
    public void SetAmount(string amount)
    {
        mTextAmount.text = amount;
        if (amount.Length > 0)
            SetLv("");
    }

    /// <summary>Shows the chance to get this card, from 0 to 1, in the place of the level.</summary>
    void ShowChance(float chance)
    {
        mBGPercent.SetActive(chance > 0);
        if (chance <= 0)
            return;
        SetLv("");
        mTextPercent.text = API.Text.GetUIString("UI_Percent", Wording.Share(chance, decimals: 3));
    }

    /// <summary>Shows how long the hero's current state lasts.</summary>
    /// <param name="time">The remaining seconds, or 0 to hide the time.</param>
    /// <param name="isRecovering">Whether the hero is recovering from wounds or tiredness. Otherwise the time is that
    /// of a task.</param>
    /// <param name="whenOver">Called at the end of the time, to show the hero's new state. Without it, the text about
    /// the old state is only removed.</param>
    public void SetTime(long time, bool isRecovering = true, Action? whenOver = null)
    {
        ShowTime(time > 0);
        mTextTime.Color = isRecovering ? recoveringColor : busyColor;
        if (time > 0)
            Countdown.Start(mTextTime, GameTime.GetServerTimestamp + time, () =>
            {
                ShowTime(false);
                mTextState.text = "";
                whenOver?.Invoke();
            });
    }

    /// <summary>Shows or hides the time between the name and the hero's state.</summary>
    void ShowTime(bool isVisible)
    {
        if (mTime.Owner.ActiveSelf == isVisible)
            return;
        mTime.Owner.SetActive(isVisible);
        mTextState.Box.OffsetMin += new Vector2(0, isVisible ? mTime.Size.Y : -mTime.Size.Y);
    }

    public void SetTextGeneralState(string state) => mTextState.text = state;

    public void SetHeroIconColor(Color color) => mFullPhotoImg.Color = color;

    public void SetGray(bool gray) => mGrayGo.SetActive(gray);

    /// <summary>Returns whether cards of this type show an icon for the class of soldiers.</summary>
    public static bool ShowSoldierTypeIcon(Card_Type type) => type is Card_Type.HeroCard or Card_Type.SoldierUp;

    public void OnShowPropDetail()
    {
        if (mGeneral is not { } card)
            return;
        if (card is { nCardType: Card_Type.HeroCard, InGeneralData: true })
            NewHeroCardInfoPanelSvr.OpenFor(card);
        else if (card.nCardType == Card_Type.HeroCard)
            NewHeroCardInfoPanelSvr.OpenPreview(card);
        else if (
            card.nCardType == Card_Type.SoldierUp
            && DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(card.strID) is { SoldierLvType: > 0 } row
        )
            HeroSoldierInfoPanelService.OpenFor(row.SoldierLvType);
        else
            API.UIService.Open<ItemDetailPanelService>(new ItemDetailPanelService.Arguments(card, card.nAmount));
    }

    public void Destroy()
    {
        if (mButton is null)
            return;
        ClearData();
        currentPicture = null;
        mFullPhotoImg.Discrete();
        mRawFullImage.Discrete();
    }

    void ShowName(string name, string id)
    {
        NameBg.SetActive(name.Length > 0 && name != id);
        mName.text = name;
        FitName((CanvasRect)NameBg.Transform);
    }

    /// <summary>
    /// Gives a long name of several words a second line, because one line would make the letters too small. The parts
    /// above the name move up.
    /// </summary>
    void FitName(CanvasRect nameBar)
    {
        const float maxSqueeze = 1.1f;
        var needsTwoLines = mName.text.Contains(' ') && mName.preferredWidth > mName.Box.Rect.Width * maxSqueeze;
        var height = needsTwoLines ? TwoLinesHeight : OneLineHeight;
        var difference = height - nameBar.Size.Y;
        PlaceAmount(height + 1);
        if (difference == 0)
            return;
        nameBar.Size += new Vector2(0, difference);
        mTextState.Box.OffsetMin += new Vector2(0, difference);
        mTime.AnchoredPosition += new Vector2(0, difference);
    }

    void ShowSoldiers(int soldierLvType, bool isVisible)
    {
        var soldiers = isVisible ? Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(soldierLvType) : null;
        mSodierType.Owner.SetActive(soldiers is not null);
        if (soldiers is not null)
            API.UITools.SetSoldierModleIcon(
                mSodierType,
                soldiers.SubType.ToString(),
                "SoldierLine00",
                nativeSize: false
            );
    }

    void ShowQuality(int color, int stage)
    {
        mFrame.ChangeSprite("HeroFrame_" + Math.Clamp(color, 1, HeroQuality.Best));
        // Money and goods have no stars.
        HeroManager.Instance.SetHereStar(
            mLayout,
            mGeneral?.nCardType == Card_Type.Resource ? 0 : color,
            stage,
            mGeneral?.nCardType ?? Card_Type.HeroCard
        );
        // Only heroes of the three best qualities, and the cards that improve them, have a glow.
        var glowColor = mGeneral is { nCardType: Card_Type.HeroCard or Card_Type.HeroUp or Card_Type.EvolveCard } hero
            ? HeroManager.GetGlow(hero.strID, color)
            : 0;
        for (var i = 0; i < mEffects.Length; i++)
            mEffects[i].SetActive(glowColor == HeroQuality.Good + i);
    }

    /// <summary>
    /// Shows the picture of a card: a photo for heroes, a figure for soldiers, and the item's picture for others. A
    /// card that the player doesn't know shows only the colour of its quality.
    /// </summary>
    void ShowPicture(DSuperItemInfo? card, int color)
    {
        var (itemFolder, picture) = card is null ? (null, UnknownCard) : GetPicture(card);
        var isPhoto = itemFolder is null;
        mPhotoPlace.SetActive(isPhoto);
        mItemPlace.SetActive(!isPhoto);
        // Fade in new pictures only. Lists are refilled for every small change, and the cards would flicker otherwise.
        if (currentPicture != (isPhoto, picture))
            Group.Alpha = 0;
        currentPicture = (isPhoto, picture);
        if (itemFolder is null)
        {
            mFullPhotoImg.Color = card is null ? HeroColors.Of(color) : Colors.White;
            mFullPhotoImg.SetTexture(picture, (_, _) => OnLoaded());
        }
        else
        {
            API.UITools.SetRawImage(mRawFullImage, itemFolder, picture, callback: (_, _) => OnLoaded());
            // The image may already have had this picture. In that case there is no callback.
            if (mRawFullImage.Texture is not null)
                OnLoaded();
        }
    }

    /// <summary>Returns the name of a card's picture, and its folder. The folder is null for photos.</summary>
    static (string? Folder, string Name) GetPicture(DSuperItemInfo card)
    {
        if (
            (Card_Type)card.ItemType == Card_Type.SoldierUp
            && Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierIcon(card.SoldierLvType) is { Length: > 0 } figure
        )
            return (ResourceDefine.SoldierTexturePath, figure);
        if (card.ImgCardSprite is { Length: > 0 })
            return (null, API.UITools.ConvertSoldierImgName(card.Color, card.ImgBg ?? ""));
        return (ResourceDefine.ItemIcon, card.Icon is { Length: > 0 } icon ? icon : card.ImgBg ?? "");
    }

    void OnLoaded()
    {
        if (!Alive)
            return;
        if (Group.Alpha < 1)
            UTweenAlpha.Begin(Owner, FadeSeconds, Group.Alpha, 1);
        var loaded = mOnLoadedCallBack;
        mOnLoadedCallBack = null;
        loaded?.Invoke(true, null);
    }

    CanvasGroup Group => Owner.Get<CanvasGroup>() ?? Owner.Add<CanvasGroup>();
}

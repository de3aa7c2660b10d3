using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.UI;

// The views for the different ways to use an item.
public sealed partial class ItemUsePanel
{
    /// <summary>
    /// The base of the views that show an item. The left, middle and right button close the window after their action.
    /// </summary>
    public abstract class ItemUse_SubBase(SceneObject? go) : ISubUI(go)
    {
        [Child("Close")]
        CButton mBtnClose = null!;

        [Child("Title")]
        CText mTitleText = null!;

        [Child("txtDesc")]
        CText mDescText = null!;

        [Child("Item")]
        PropItemBase mPropItem = null!;

        [Child("btnShowDrop")]
        CButton mDropBtn = null!;

        [Child("BtnLeft")]
        CButton mBtnLeft = null!;

        [Child("BtnMiddle")]
        CButton mBtnMiddle = null!;

        [Child("BtnRight")]
        CButton mBtnRight = null!;

        protected MaterialCard mMaterialCard { get; private set; } = null!;
        protected General? mHeroUsing { get; private set; }

        public override void OnStart()
        {
            base.OnStart();
            mBtnClose.Clicked.Add(RaiseClose);
            mBtnLeft.Clicked.Add(() => CloseAfter(OnClickLeft));
            mBtnMiddle.Clicked.Add(() => CloseAfter(OnClickMiddle));
            mBtnRight.Clicked.Add(() => CloseAfter(OnClickRight));
        }

        public override void Open(VarStore? store)
        {
            base.Open(store);
            var arguments = store!.Get<ItemUsePanelService.Arguments>();
            mMaterialCard = arguments.Item;
            mHeroUsing = arguments.Wearer;
            mPropItem.Init(OnPropItemClick);
            mPropItem.SetData(mMaterialCard.strID, mMaterialCard.nAmount);
            mPropItem.SetOnlyShowIcon(true);
            mPropItem.SetNumText(Wording.FullAmount(mMaterialCard.nAmount));
            mTitleText.text = mPropItem.ShownName;
            mDescText.text = (
                Description + (mHeroUsing is null ? ItemUsePanelService.DescribePlace(mMaterialCard) : "")
            ).Trim();
            ContentsPreview.Offer(mDropBtn, mMaterialCard.strID);
        }

        protected virtual string Description => HeroManager.Instance.GetDesc(mMaterialCard);

        public void ShowOwnedAmount()
        {
            if (API.DataService.Running<MaterialInfoService>()?.GetMaterialCard(mMaterialCard.strID) is not { } card)
                return;
            mMaterialCard = card;
            mPropItem.SetNumText(Wording.FullAmount(card.nAmount));
            OnAmountChanged(card.nAmount);
        }

        protected virtual void OnAmountChanged(int amount) { }

        public override void OnDestroy()
        {
            mPropItem.Destroy();
            base.OnDestroy();
        }

        protected virtual void OnClickLeft() { }

        protected virtual void OnClickMiddle() { }

        protected virtual void OnClickRight() { }

        protected void Use(int amount) => Raise(ON_USE_ITEM, mMaterialCard.strID, amount);

        protected void UseOne()
        {
            switch (mMaterialCard.nCardType)
            {
                case Card_Type.Lottery or Card_Type.WorldLottery or Card_Type.HeroPacket or Card_Type.HeroEvoPacket:
                    CommonDrawRollsPanelService.OpenFor(mMaterialCard.strID);
                    break;
                case Card_Type.EvolveCard:
                    if (DSerMgr.Ins.GetEvoInfoByConsumeID(mMaterialCard.strID) is { } evolution)
                        API.UIService.Open<HeroEvoPanelService>(evolution);
                    break;
                case Card_Type.HeroTraining:
                    API.UIService.Open<STrainGeneralPanelService>();
                    break;
                default:
                    Use(1);
                    break;
            }
        }

        /// <summary>Shows the evolved hero if the item lets one evolve.</summary>
        void OnPropItemClick()
        {
            if (
                mMaterialCard.nCardType == Card_Type.EvolveCard
                && HeroManager.Instance.GetHeroInfoByMatId(mMaterialCard.strID) is { } evolved
            )
                NewHeroCardInfoPanelSvr.OpenPreview(evolved.ID);
        }

        void CloseAfter(Action action)
        {
            action();
            RaiseClose();
        }

        void RaiseClose() => Raise(DispatchEventDefine.UIEVENT_CLOSE);
    }

    /// <summary>The view for items that can't be used from here. It only describes them.</summary>
    [Layout("ItemUsePanel", "CantUse")]
    public sealed class ItemUse_CantUse(SceneObject? go) : ItemUse_SubBase(go);

    /// <summary>The view for items that are used in another window, with a button that opens it.</summary>
    [Layout("ItemUsePanel", "Elsewhere")]
    public sealed class ItemUse_Elsewhere(SceneObject? go, Action goThere) : ItemUse_SubBase(go)
    {
        protected override void OnClickLeft() => goThere();
    }

    /// <summary>The view for items of which one is used at a time.</summary>
    [Layout("ItemUsePanel", "OnlyOne")]
    public sealed class ItemUse_OnlyOne(SceneObject? go) : ItemUse_SubBase(go)
    {
        protected override void OnClickLeft() => UseOne();
    }

    /// <summary>Not in use: the view for items of which the player can use one or ten.</summary>
    [Layout("ItemUsePanel", "UseTen")]
    public sealed class ItemUse_UseTen(SceneObject? go) : ItemUse_SubBase(go)
    {
        const int Ten = 10;

        protected override void OnClickLeft() => UseOne();

        protected override void OnClickMiddle() => Use(Ten);
    }

    /// <summary>The view for items of which the player can use several together.</summary>
    [Layout("ItemUsePanel", "UseMultie")]
    public sealed class ItemUse_Multie(SceneObject? go) : ItemUse_SubBase(go)
    {
        [Child("Amount")]
        SceneObject mAmount = null!;

        [Child("Pieces")]
        CText mPieces = null!;

        [Child("BtnLeft")]
        CButton mUse = null!;

        AmountChooser? chooser;

        int PiecesPerUse => Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(mMaterialCard.strID)?.UsedEachTime ?? 1;

        public override void Open(VarStore? store)
        {
            base.Open(store);
            chooser = new(mAmount, ShowPieces);
            chooser.SetMaximum(GetMaxUses(mMaterialCard.nAmount));
        }

        protected override void OnAmountChanged(int amount) => chooser?.ChangeMaximum(GetMaxUses(amount));

        int GetMaxUses(int amount) => ItemRules.CountUses(amount, PiecesPerUse);

        protected override void OnClickLeft() => Use(chooser!.Amount);

        /// <summary>Shows how many pieces the chosen amount uses up, or that the player has too few.</summary>
        void ShowPieces()
        {
            var ownedPieces = mMaterialCard.nAmount;
            var piecesPerUse = PiecesPerUse;
            var hasEnough = ownedPieces >= piecesPerUse;
            mAmount.SetActive(hasEnough);
            mUse.Interactable = hasEnough;
            if (!hasEnough)
                // "You have {0}, but need {1}."
                mPieces.text = API.Text.GetUIString("UI_SelectItem_Error1", ownedPieces, piecesPerUse);
            else if (piecesPerUse > 1)
                mPieces.text = Wording.PartOf((chooser?.Amount ?? 1) * piecesPerUse, ownedPieces);
            else
                mPieces.text = "";
        }
    }

    /// <summary>The view for medals, with the bonuses that they give.</summary>
    [Layout("ItemUsePanel", "Collections")]
    public sealed class ItemUse_Collections(SceneObject? go) : ItemUse_SubBase(go)
    {
        [Child("PropScroll")]
        LoopVerticalScrollRect mPropScroll = null!;

        public override void OnStart()
        {
            base.OnStart();
            mPropScroll.SetCellClass<Coll_Detai_PropScrollCellClass>();
        }

        public override void Open(VarStore? store)
        {
            base.Open(store);
            mPropScroll.Fill(
                (List<CollectionsPropData>)
                    [new(mMaterialCard.strID, TextLine.Type.Desc, GetMedalEffect(mMaterialCard.strID))]
            );
        }

        protected override void OnClickLeft() =>
            API.UIService.Open<CollectionsPanelService>(new CollectionsPanelService.Arguments(mMaterialCard.strID));
    }

    /// <summary>The base of the views for equipment and the materials for it, with the effects of each piece.</summary>
    public abstract class ItemUse_EquipBase(SceneObject? go) : ItemUse_SubBase(go)
    {
        /// <summary>The height of the window without the list of effects.</summary>
        const float HeightWithoutEffects = 380;

        [Child("Detail")]
        SceneObject mDetail = null!;

        [Child("Detail/PropScroll")]
        LoopVerticalScrollRect mPropScroll = null!;

        [Child("Tip")]
        CText mTipText = null!;

        [Child("BtnLeft")]
        CButton mForge = null!;

        [Child("BtnLeft/Text")]
        CText mForgeText = null!;

        DEquipmentEffectInfo? Effect => Tables.Get<DEquipmentEffectSer>()?.GetByID(mMaterialCard.strID);

        /// <summary>The description of the item, or an empty text if the list below shows its effects.</summary>
        protected override string Description => Effect is null ? base.Description : "";

        bool CanForge => EquipCompoundPanelService.CanForge(mMaterialCard.strID);

        public override void OnStart()
        {
            base.OnStart();
            mPropScroll.SetCellClass<EquipDetailCell>();
        }

        public override void Open(VarStore? store)
        {
            base.Open(store);
            // The best piece can't be forged any further. Its button leads to the heroes instead, unless one already
            // wears it.
            mForge.Owner.SetActive(CanForge || mHeroUsing is null);
            if (!CanForge)
                mForgeText.text = API.Text.GetUIString("UIGoto");
            mDetail.SetActive(Effect is not null);
            if (Effect is not { } effect)
            {
                if (gameObject?.Transform is CanvasRect window)
                    window.SizeDelta = window.SizeDelta with { Y = HeightWithoutEffects };
                return;
            }
            // "Heroes can wear this from level {0}."
            mTipText.text = API.Text.GetUIString("UI_Equip17", effect.WearLevel);
            mPropScroll.Fill(EquipDetailData.About(mMaterialCard.strID));
        }

        protected override void OnClickLeft()
        {
            if (CanForge)
                API.UIService.Open<EquipCompoundPanelService>(
                    new EquipCompoundPanelService.Arguments(mMaterialCard, mHeroUsing, IsWorn: mHeroUsing is not null)
                );
            else
                ItemPlaces.FindPlace(mMaterialCard)?.GoThere();
        }
    }

    /// <summary>The view for equipment that no hero wears.</summary>
    [Layout("ItemUsePanel", "ShowEquip")]
    public sealed class ItemUse_ShowEquip(SceneObject? go) : ItemUse_EquipBase(go);

    /// <summary>The view for materials from which equipment is made.</summary>
    [Layout("ItemUsePanel", "EquipMat")]
    public sealed class ItemUse_EquipMat(SceneObject? go) : ItemUse_EquipBase(go);

    /// <summary>The view for equipment that a hero wears, with a button to take it off.</summary>
    [Layout("ItemUsePanel", "UseEquip")]
    public sealed class ItemUse_UseEquip(SceneObject? go) : ItemUse_EquipBase(go)
    {
        [Child("PropHero")]
        PropItemBase mHeroPropItem = null!;

        public override void Open(VarStore? store)
        {
            base.Open(store);
            mHeroPropItem.Init(static () => { });
            if (mHeroUsing is not null)
                mHeroPropItem.SetData(mHeroUsing, bshowLv: true);
        }

        public override void OnDestroy()
        {
            mHeroPropItem.Destroy();
            base.OnDestroy();
        }

        protected override void OnClickRight()
        {
            if (mHeroUsing is not null)
                API.DataService.Running<HeroEquipDataService>()
                    ?.SendEquipRemoveMsg(mHeroUsing.strUID, mMaterialCard.strID);
        }
    }
}

namespace Ordovan.GameLogic.UI;

/// <summary>A talent book that the player has just got: what it teaches, and whom.</summary>
[Layout("ObtainFreeTalentPanel")]
public sealed class ObtainFreeTalentPanel() : IPanel("ObtainFreeTalentPanel")
{
    [Child("Mask")] CButton mMaskBtn = null!;
    [Child("UI/Close")] CButton mCloseBtn = null!;
    [Child("UI/sure")] CButton mOkBtn = null!;
    [Child("UI/Icon")] PropItemBase mIcon = null!;
    [Child("UI/stars")] Transform mStarsObj = null!;
    [Child("UI/Name")] CText mTalentNameTxt = null!;
    [Child("UI/ContentScroll")] LoopVerticalScrollRect mDetailScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        foreach (var way in (CButton[])[mMaskBtn, mCloseBtn, mOkBtn]) way.Clicked.Add(Close);
        mDetailScroll.SetCellClass<TalentLearnDetailCell>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (API.Serial.GetXmlSerializer<DFreeTalentItemSer>()?.GetByID(varStore?.GetString(0)) is not { } talent)
        {
            Close();
            return;
        }
        var book = FreeTalentPointCellData.Of(talent, hero: null);
        book.learnAmountCondStr = "";
        mIcon.Init(static () => { });
        mIcon.SetData(talent.ID, 0);
        mIcon.SetOnlyShowIcon(true);
        HeroManager.Instance.SetHereStar(mStarsObj, book.color, 0, HeroManager.Card_Type.TalentBook);
        mTalentNameTxt.text = API.Text.GetUIString("UI_FreeTalent_13", book.Name);
        var lines = TalentBooksPanel.LinesOf(book);
        lines.Add(new(TextLine.Type.Desc, API.Text.GetUIString("UI_ObtainFreeTalent01")));
        mDetailScroll.SetObjectsToFill(lines);
        mDetailScroll.RefillCells();
    }

    public override void OnDestroy()
    {
        mDetailScroll?.ClearCells(true);
        mIcon?.Destroy();
        base.OnDestroy();
    }
}

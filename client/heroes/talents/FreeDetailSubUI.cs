namespace Ordovan.GameLogic.UI;

/// <summary>The details of a talent that a hero has learned from a book.</summary>
[Layout("HeroTalentTreePanel", "UI/FreeTalentDetail")]
public sealed class FreeDetailSubUI(SceneObject go) : ISubUI(go)
{
    [Child("Icon")]
    PropItemBase mIcon = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Desc")]
    CText mDesc = null!;

    [Child("btnForget")]
    CButton mBtnForget = null!;

    FreeTalentPointCellData? mCellData;

    public override void OnStart()
    {
        base.OnStart();
        mBtnForget.Clicked.Add(() =>
        {
            if (mCellData is not null)
                Raise(HeroTalentTreePanel.ON_FORGET_FREE_TREE, mCellData);
        });
    }

    public void Show(FreeTalentPointCellData data)
    {
        if (data.dfreeItemInfo is not { } talent)
            return;
        mCellData = data;
        mIcon.Init(static () => { });
        mIcon.SetData(talent.ID, amount: 0);
        mIcon.SetOnlyShowIcon(true);
        mName.text = data.Name;
        mDesc.text = API.Text.GetUIString(talent.Des);
        // The player can only look at heroes that they don't have, so hide the button that makes the hero forget the
        // talent.
        mBtnForget.Owner.SetActive(data.mayLearn);
    }

    public override void OnDestroy()
    {
        mIcon?.Destroy();
        base.OnDestroy();
    }
}

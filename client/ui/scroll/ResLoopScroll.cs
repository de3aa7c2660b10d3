/*
 * Shows one upgrade condition as a row with icon, text and state sign, and reports a click on its
 * button. SetData fills the row from a ResLoopScrollItemData; a click marks the row as selected
 * and sends UpgradeItemClick with the row's data. Init and Destroy add and remove the click
 * handler as a pair.
 */
namespace Ordovan.GameLogic.UI;

public enum UPGRADEITEM_STATE { NONE, SATISFY, SPEED_UP, GET_MORE, PRE_BUILD }

/// <param name="IsBuild">The condition is a building, not a resource.</param>
public sealed record ResLoopScrollItemData(UPGRADEITEM_STATE State, string strIconName, string strName, string mCondition, bool IsBuild);

/// <summary>Nobody uses it yet. One condition of an upgrade.</summary>
public sealed class ResLoopScroll : ScrollCellBase
{
    public const int UpgradeItemClick = 1001;

    [Child("ResIcon")] CImage mResIcon = null!;
    [Child("BuildIcon")] CImage mBuildIcon = null!;
    [Child("Text")] CText mText = null!;
    [Child("State")] CImage mState = null!;
    [Child("CButton")] CButton mButton = null!;
    [Child("CButton/Text")] CText mButtonText = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(OnClickItem);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        // Null or data of another kind leaves the row looking as it did.
        if (value is not ResLoopScrollItemData data) return;
        mResIcon.Owner.SetActive(!data.IsBuild);
        mBuildIcon.Owner.SetActive(data.IsBuild);
        if (!data.IsBuild) mResIcon.ChangeSprite(data.strIconName);
        mText.text = data.mCondition;
        // Grey for each state but SATISFY.
        mState.SetGray(data.State != UPGRADEITEM_STATE.SATISFY);
        mButton.Owner.SetActive(false);
        if (data.State == UPGRADEITEM_STATE.GET_MORE) mButtonText.text = API.Text.GetUIString("UIGetMore");
    }

    public override void Destroy()
    {
        mButton.Clicked.Remove(OnClickItem);
        base.Destroy();
    }

    void OnClickItem()
    {
        Selected = true;
        var chosen = VarStore.CreateVarStore();
        // The only argument, so a listener finds the row's data at index 0.
        chosen.AddObject(m_data);
        DispatchEvent(new BubbleEvent(UpgradeItemClick, chosen));
    }
}

using static Common.GetAwardState;

namespace Ordovan.GameLogic.UI;

/// <summary>A reward in a list, and whether it can be collected.</summary>
public sealed record ClientActivityItem(int ClientActivityID, string Name, string AwardID, GetAwardState State);

/// <summary>The cell of a reward with the button that collects it.</summary>
[Layout("ClientActivityLoopScrollItem")]
public sealed class ClientActivityLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player collects the reward, with its <see cref="ClientActivityItem"/>.</summary>
    public const int Take = 20001;

    [Child("Name")]
    CText mName = null!;

    [Child("PropItem")]
    PropItemBase mItem = null!;

    [Child("Ready")]
    SceneObject mReady = null!;

    [Child("Taken")]
    SceneObject mTaken = null!;

    [Child("Get")]
    CButton mGet = null!;

    public override void Init()
    {
        base.Init();
        mGet.Clicked.Add(() =>
        {
            // Hide the button immediately, so that a second click can't collect again. The server's answer updates the
            // row.
            mGet.Owner.SetActive(false);
            Raise(Take, m_data);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ClientActivityItem gift)
            return;
        mName.text = gift.Name;
        var firstItem = RewardItems.Of(gift.AwardID).FirstOrDefault();
        mItem.Owner.SetActive(firstItem is not null);
        mItem.Init();
        mItem.SetData(firstItem);
        mReady.SetActive(gift.State == ACT_AWARD_STATE_CAN);
        mGet.Owner.SetActive(gift.State == ACT_AWARD_STATE_CAN);
        mTaken.SetActive(gift.State == ACT_AWARD_STATE_GOT);
    }

    public override void Destroy()
    {
        mItem.Destroy();
        base.Destroy();
    }
}

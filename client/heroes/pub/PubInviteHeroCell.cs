namespace Ordovan.GameLogic.UI;

/// <summary>A great hero that the player has met, and how much the hero trusts the player.</summary>
public sealed record OldFriend(General Hero, int Favor, int MaxFavor, bool IsOwned) : IRowAbout
{
    object IRowAbout.About => Hero.strID;
}

/// <summary>A hero in the list of those that can be invited.</summary>
[Layout("PubInviteHeroCell")]
public sealed class PubInviteHeroCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks the hero. Value: the <see cref="OldFriend"/>.</summary>
    public const int OnClickHeroCell = 12323;

    [Child("HeroItem")]
    SceneObject heroParent = null!;

    [Child("Chosen")]
    SceneObject selectedMark = null!;

    [Child("Favor")]
    Slider mFavor = null!;

    [Child("Favor/SliderText")]
    CText mFavorNum = null!;

    HeroItem? mHeroItem;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not OldFriend friend)
            return;
        mHeroItem ??= API.CommonUI.PopHeroItem(heroParent.Transform);
        mHeroItem?.Init(() => Raise(OnClickHeroCell, m_data));
        // If the player already has the hero, show the hero's current state.
        mHeroItem?.SetData(
            API.DataService.Running<GeneralInfoService>()?.GetGeneralByID(friend.Hero.strID) ?? friend.Hero,
            showPhotoByGained: false
        );
        selectedMark.SetActive(Selected);
        mFavor.Value = friend.Favor / (float)Math.Max(1, friend.MaxFavor);
        mFavorNum.text = $"{friend.Favor} / {friend.MaxFavor}";
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        mHeroItem = null;
        base.Destroy();
    }
}

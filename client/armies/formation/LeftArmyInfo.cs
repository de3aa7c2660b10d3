namespace Ordovan.GameLogic.UI;

/// <summary>A slot for an army in the player's city, or one of the player's armies in a fort.</summary>
/// <param name="Number">The number of the slot, starting with 1.</param>
/// <param name="IsOpen">Whether the player can have that many armies.</param>
public sealed record ArmySlot(int Number, ArmyInfo Army, bool IsChosen, bool IsOpen);

/// <summary>A row with an army's leader and state.</summary>
[Layout("LeftArmyInfo")]
public sealed class LeftArmyInfo : ScrollCellBase
{
    static readonly Color openColor = Colors.White;
    static readonly Color lockedColor = new(0.45f, 0.45f, 0.45f);

    [Child(".")]
    CButton mBtnArmyInfo = null!;

    [Child("bg")]
    CImage mImageBg = null!;

    [Child("Mask/image")]
    CPhotoImage mImageArmyInfo = null!;

    [Child("Mask/HurtState")]
    CImage mHurtStateImg = null!;

    [Child("Num")]
    CText mNumber = null!;

    [Child("txt")]
    CText mTextArmyInfo = null!;

    [Child("plus")]
    SceneObject mPlus = null!;

    [Child("lock")]
    SceneObject mLock = null!;

    [Child("BeChosen")]
    SceneObject mObjArmyChoose = null!;

    public override void Init()
    {
        base.Init();
        mBtnArmyInfo.Clicked.Add(() =>
        {
            if (m_data is ArmySlot { IsOpen: true } slot)
                Raise(FormationEditorPanel.CLICK_LEFT_ARMYINFO, slot.Number);
            else
                API.CommonUI.ShowSystemText(API.Text.GetSysString(ArmyRules.TooManyArmies));
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArmySlot { Army: var army } slot)
            return;
        var leader = GeneralInfoService.FindByUID(army.generalUID);
        mNumber.text = Wording.FullAmount(slot.Number);
        mObjArmyChoose.SetActive(slot.IsChosen);
        mImageBg.Color = slot.IsOpen ? openColor : lockedColor;
        mPlus.SetActive(slot.IsOpen && leader is null);
        mLock.SetActive(!slot.IsOpen);
        mImageArmyInfo.Owner.SetActive(leader is not null);
        if (leader is not null)
            mImageArmyInfo.SetTexture(API.UITools.GetHeroPath(leader.strID));
        // The state is written over the portrait, which is darkened to keep it readable.
        mTextArmyInfo.text = leader is null ? "" : army.StateText;
        mImageArmyInfo.Color = mTextArmyInfo.text.Length > 0 ? lockedColor : openColor;
        ShowWounds(
            leader is not null && army.Status == ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_HURT
                ? army.ArmyHurtTime - GameTime.GetServerTimestamp
                : 0
        );
    }

    void ShowWounds(long remainingSeconds)
    {
        mHurtStateImg.Owner.SetActive(remainingSeconds > 0);
        mHurtStateImg.FillAmount = Math.Min((float)remainingSeconds / Wounds.LongestSeconds, 1);
    }
}

using Common;

namespace Ordovan.GameLogic.UI;

/// <summary>A slot for an army in the player's city, or one of the player's armies in a fort.</summary>
/// <param name="Number">The number of the slot, starting with 1.</param>
/// <param name="Open">Whether the player can have that many armies.</param>
public sealed record ArmyPlace(int Number, ArmyInfo Army, bool Chosen, bool Open);

/// <summary>A row with an army's leader and state.</summary>
[Layout("LeftArmyInfo")]
public sealed class LeftArmyInfo : ScrollCellBase
{
    static readonly Color usable = new(1, 1, 1);
    static readonly Color locked = new(0.45f, 0.45f, 0.45f);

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
            if (m_data is ArmyPlace { Open: true } place)
                Raise(FormationEditorPanel.CLICK_LEFT_ARMYINFO, place.Number);
            else
                API.CommonUI.ShowSystemText(API.Text.GetSysString("CreateArmyMaxCount"));
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArmyPlace { Army: var army } place)
            return;
        var leader = API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(army.generalUID);
        mNumber.text = Wording.FullAmount(place.Number);
        mObjArmyChoose.SetActive(place.Chosen);
        mImageBg.Color = place.Open ? usable : locked;
        mPlus.SetActive(place.Open && leader is null);
        mLock.SetActive(!place.Open);
        mImageArmyInfo.Owner.SetActive(leader is not null);
        if (leader is not null)
            mImageArmyInfo.SetTexture(API.UITools.GetHeroPath(leader.strID));
        // The state is written over the portrait, which is darkened to keep it readable.
        mTextArmyInfo.text = leader is null ? "" : army.StateText;
        mImageArmyInfo.Color = mTextArmyInfo.text.Length > 0 ? locked : usable;
        ShowWounds(
            leader is not null && army.Status == ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_HURT
                ? army.ArmyHurtTime - GameTime.GetServerTimestamp
                : 0
        );
    }

    void ShowWounds(long left)
    {
        mHurtStateImg.Owner.SetActive(left > 0);
        mHurtStateImg.FillAmount = Math.Min((float)left / Wounds.LongestSeconds, 1);
    }
}

namespace Ordovan.GameLogic.UI;

/// <summary>One of the places for armies that a city has: who leads it and what it does.</summary>
public sealed class LeftArmyInfo(SceneObject root, int number) : ISubUI(root)
{
    static readonly Color usable = new(1, 1, 1), locked = new(0.45f, 0.45f, 0.45f);

    [Child(".")] CButton mBtnArmyInfo = null!;
    [Child("bg")] CImage mImageBg = null!;
    [Child("Mask/image")] CPhotoImage mImageArmyInfo = null!;
    [Child("Mask/HurtState")] CImage mHurtStateImg = null!;
    [Child("txt")] CText mTextArmyInfo = null!;
    [Child("plus")] SceneObject mPlus = null!;
    [Child("lock")] SceneObject mLock = null!;
    [Child("BeChosen")] SceneObject mObjArmyChoose = null!;

    bool open = true;

    public override void OnStart()
    {
        base.OnStart();
        mBtnArmyInfo.Clicked.Add(() =>
        {
            if (open) DispatchEvent(new BubbleEvent(FormationEditorPanel.CLICK_LEFT_ARMYINFO, VarStores.Of(number)));
            else API.CommonUI.ShowSystemText(API.Text.GetSysString("CreateArmyMaxCount"));
        });
    }

    /// <param name="leader">Null for an empty place.</param>
    public void SetArmy(ArmyInfo army, General? leader)
    {
        mImageArmyInfo.Owner.SetActive(leader is not null);
        if (leader is not null) mImageArmyInfo.SetTexture(API.UITools.GetHeroPath(leader.strID));
        SetText(leader is null ? "" : army.StateText);
        const float longest = 300;
        SetHurtPercentState(leader is not null && army.Status == ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_HURT
            ? (army.ArmyHurtTime - GameTime.GetServerTimestamp) / longest : 0);
        SetLock(open);
    }

    public void SetActiveChoose(bool chosen) => mObjArmyChoose.SetActive(chosen);

    /// <summary>It stands over his face.</summary>
    public void SetText(string text)
    {
        mTextArmyInfo.text = text;
        mImageArmyInfo.Color = text.Length > 0 ? locked : usable;
    }

    public void SetHurtPercentState(float percent)
    {
        mHurtStateImg.Owner.SetActive(percent > 0);
        mHurtStateImg.FillAmount = Math.Min(percent, 1);
    }

    /// <param name="open">Whether the player may lead so many armies.</param>
    public void SetLock(bool open)
    {
        this.open = open;
        mImageBg.Color = open ? usable : locked;
        mPlus.SetActive(open && !mImageArmyInfo.Owner.ActiveSelf);
        mLock.SetActive(!open);
    }
}

namespace Ordovan.GameLogic.UI;

// Saving an army under a name.
public abstract partial class FormationEditorPanel
{
    [Child("UI/ShowPanel/FormationInfo/btnFormationChange")]
    CButton mSaveFormation = null!;

    [Child("UI/SaveFormation")]
    SceneObject mSaveBox = null!;

    [Child("UI/SaveFormation/Box/InputName")]
    CInputField mSaveName = null!;

    [Child("UI/SaveFormation/Box/BtnSure")]
    CButton mSaveSure = null!;

    [Child("UI/SaveFormation/BtnClose")]
    CButton mSaveClose = null!;

    /// <summary>The name that is being saved; empty once the server has confirmed it.</summary>
    string savingName = "";

    void StartSaving()
    {
        mSaveName.MaxWidth = PlayerNames.LongestFormation;
        mSaveFormation.Clicked.Add(() =>
        {
            // Remove the name that was entered for the previous army.
            mSaveName.Text = "";
            mSaveBox.SetActive(true);
            mSaveName.Focus();
        });
        mSaveClose.Clicked.Add(() => mSaveBox.SetActive(false));
        mSaveSure.Clicked.Add(Save);
    }

    /// <summary>Saves the army. Without a name it gets the name of its formation.</summary>
    void Save()
    {
        var name = mSaveName.Text.Trim();
        if (name.Length > 0 && !API.mFilterManager.IsNameAllowed(name))
        {
            mSaveName.Text = "";
            API.CommonUI.ShowSystemText(API.Text.GetSysString(PlayerNames.NotAllowed));
            return;
        }
        if (name.Length == 0)
            name = API.Text.GetUIString(mCurFormation?.Name ?? "");
        savingName = name;
        Raise(SAVE_ARMY, new SaveArmy { Name = name, Army = mStrArmyID });
        mSaveBox.SetActive(false);
    }

    /// <summary>Tells the player that the army has been saved.</summary>
    public void OnSaved(string name)
    {
        if (name != savingName)
            return;
        savingName = "";
        API.CommonUI.ShowSystemText(API.Text.GetSysString("Army_Saved", name));
    }
}

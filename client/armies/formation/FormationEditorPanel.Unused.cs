/*
 * Hands out the ids of the shown place and army; either can be empty.
 */
namespace Ordovan.GameLogic.UI;

// Members that nothing calls.
public abstract partial class FormationEditorPanel
{
    public void GetCityUIDAndArmyUID(out string city, out string army)
    {
        city = mStrCityID;
        army = mStrArmyID;
    }
}

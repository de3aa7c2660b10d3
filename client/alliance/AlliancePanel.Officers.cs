/*
 * Fills the officers' table by copying the hidden template mObjRoleItem once for each officer
 * shown. OnAlliancePosition chooses and sorts the held offices and pairs them with rows of the
 * seat table, and ShowHolder places and fills one copy. posItemList keeps the copies, so that the
 * next list can destroy them before it builds its own.
 */
namespace Ordovan.GameLogic.UI;

// The portraits of the highest officers, who sit at a table.
public sealed partial class AlliancePanel
{
    const string OfficerPictures = "Textures/AllianceOffice/";

    [Child("Background/Member/RoleItem")]
    SceneObject mObjRoleItem = null!;

    readonly List<SceneObject> posItemList = [];

    /// <summary>Shows the portraits of the highest officers. Vacant offices are skipped.</summary>
    public void OnAlliancePosition(OfficeList offices)
    {
        // Both tables are needed. If one is missing, the method returns before the old portraits
        // are destroyed, so they stay on screen.
        if (
            Tables.Get<PositionConfSerializer>() is not { } officeTable
            || Tables.Get<PosPicSerializer>()?.GetData() is not { } seats
        )
            return;
        foreach (var seat in posItemList)
            Helper.Asset.Destroy(seat);
        posItemList.Clear();
        // Index() remembers the office's place in the server's list, because Portraits runs
        // parallel to Offices and the sort changes the order. Example: offices with ids 3 and 1
        // are shown as 1 and 3, with portraits 1 and 0. An office without a row in the table is
        // kept, since null differs from false.
        var heldOffices = offices
            .Offices.Index()
            .Where(entry =>
                entry.Item.Holder.Length > 0 && officeTable.GetPositionConfInfoByID(entry.Item.Id)?.Show != false
            )
            .OrderBy(static entry => entry.Item.Id);
        // Zip stops at the shorter list, so officers beyond the last seat aren't shown. A vacant
        // office leaves no empty seat, as the next officer moves up.
        foreach (var ((index, office), seat) in heldOffices.Zip(seats))
            ShowHolder(
                AllianceTexts.GetOfficeName(new(office.Id, office.Name, office.IsCustom), API.Role.GuildState),
                office.Holder,
                offices.Portraits.ElementAtOrDefault(index),
                seat
            );
    }

    /// <summary>
    /// Shows an officer with their portrait, or with the usual picture for this seat if the portrait is unknown.
    /// </summary>
    void ShowHolder(string title, string name, int portrait, PosPicInfo seat)
    {
        if (Helper.Asset.Instantiate(mObjRoleItem) is not SceneObject item)
            return;
        item.Transform.SetParent(mObjRoleItem.Transform.Parent, keepWorld: false);
        ((CanvasRect)item.Transform).AnchoredPosition = seat.PicPos;
        if (GetChild("imgRole", item) is { } picture)
        {
            ((CanvasRect)picture.Transform).Size = seat.PicSize;
            if (Tables.Get<RoleHeadInfoSerializer>()?.GetHeadIcon(portrait) is { Length: > 0 } face)
                API.UITools.SetRawImage(
                    picture.Get<CRawImage>(),
                    ResourceDefine.Hero2048PhotoPath,
                    API.UITools.Get2048HeroPath(face)
                );
            else
                API.UITools.SetRawImage(picture.Get<CRawImage>(), OfficerPictures, seat.Pic);
        }
        ((CanvasRect)GetChild("btnRoleName", item)!.Transform).AnchoredPosition = seat.NamePos;
        GetChild("btnRoleName/txtName", item)!.Get<CText>()!.text = name;
        GetChild("btnRoleName/txtPosition", item)!.Get<CText>()!.text = title;
        // The copy starts hidden like its template, so it's switched on once it's filled.
        item.SetActive(true);
        posItemList.Add(item);
    }
}

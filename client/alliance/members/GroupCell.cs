/*
 * Shows a group's name, leader and size, and opens the window with its members when the name is
 * clicked.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A group, with the officer who leads it.</summary>
[Layout("GroupCell")]
public sealed class GroupCell : ScrollCellBase
{
    [Child("Name")]
    CButton mBtnName = null!;

    [Child("Name/Text")]
    CText mName = null!;

    [Child("Manager")]
    CText mManager = null!;

    [Child("Number")]
    CText mNumber = null!;

    public override void Init()
    {
        base.Init();
        mBtnName.Clicked.Add(() =>
        {
            // A row with 0 members ignores the click, as there is nobody to list. GroupName is the
            // key sent to the server, empty for members without a group; Name is only the
            // displayed text.
            if (m_data is GroupInfo { Number: > 0 } group)
                API.UIService.Open<AllianceGroupService>(
                    new AllianceGroupService.Arguments(group.GroupName, group.Name)
                );
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not GroupInfo group)
            return;
        mName.text = group.Name;
        mManager.text = group.ManagerName;
        mNumber.text = group.Number.ToString();
    }
}

namespace Ordovan.GameLogic.Service;

// Properties that nothing uses.
public abstract partial record MemberBase
{
    /// <summary><see cref="Group"/> as a text, empty for none.</summary>
    public string GroupName
    {
        get => Group?.ToString() ?? "";
        set => Group = WrittenOffice.Read(value);
    }
}

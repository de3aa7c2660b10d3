namespace Ordovan.GameLogic.UI;

// The entries of the menu on the left.
public sealed partial class ChooseServerPanel
{
    /// <summary>The kinds of menu entries: visited servers, recommended and new ones, or a group.</summary>
    public enum MenuLevel
    {
        /// <summary>The servers that the player has visited.</summary>
        Level0,

        /// <summary>The recommended and the new servers.</summary>
        Level1,

        /// <summary>A group of servers.</summary>
        Level2,
    }

    /// <summary>An entry of the menu.</summary>
    public sealed class MenuType
    {
        List<ServerItem> datas = [];

        public MenuLevel mMenuLevel { get; init; }
        public string Title { get; init; } = "";
        public bool Selected { get; set; }

        /// <summary>The pages of this entry. The list is empty unless the entry is selected.</summary>
        public List<ServerItem> Datas
        {
            get => Selected ? datas : [];
            set => datas = value;
        }
    }

    /// <summary>A page of a group, counted from 0.</summary>
    public sealed class ServerItem
    {
        public int Page { get; init; }
        public string Text { get; init; } = "";
    }
}

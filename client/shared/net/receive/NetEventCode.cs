namespace ClientNet;

/// <summary>
/// Codes of the callbacks of the game connection. 9 to 12 come from the socket, the others from <see
/// cref="GameReceiver"/>, one for each kind of message. A view is a container of the player, such as their heroes, a
/// "viewobj" one item in it, and a record a table of an object. In "record_grid" a grid means a cell of the table, in
/// all other codes a map that is divided into cells.
/// </summary>
public static class NetEventCode
{
    public const int on_add_more_object = 1;
    public const int on_add_object = 2;
    public const int on_all_dest = 3;
    public const int on_all_dest_grid = 4;
    public const int on_all_prop = 5;
    public const int on_before_remove_object = 6;
    public const int on_charge_validstring = 7;
    public const int on_clear_menu = 8;
    public const int on_close = 9;
    public const int on_connect_block = 10;
    public const int on_connect_fail = 11;
    public const int on_connected = 12;
    public const int on_create_view = 13;
    public const int on_custom = 14;
    public const int on_delete_view = 15;
    public const int on_entry_scene = 16;
    public const int on_error_code = 17;
    public const int on_exit_scene = 18;
    public const int on_from_gmcc = 19;
    public const int on_idle = 20;
    public const int on_link_move = 21;
    public const int on_link_to = 22;
    public const int on_location = 23;
    public const int on_location_grid = 24;
    public const int on_login_succeed = 25;
    public const int on_menu = 26;
    public const int on_moving = 27;
    public const int on_moving_grid = 28;
    public const int on_msg_tracert = 29;
    public const int on_object_property = 30;
    public const int on_object_property_change = 31;
    public const int on_property_table = 32;
    public const int on_queue = 33;
    public const int on_record_add_row = 34;
    public const int on_record_clear = 35;
    public const int on_record_grid = 36;
    public const int on_record_remove_row = 37;
    public const int on_record_single_grid = 38;
    public const int on_record_table = 39;
    public const int on_remove_more_object = 40;
    public const int on_remove_object = 41;
    public const int on_scene_property = 42;
    public const int on_scene_record_add_row = 43;
    public const int on_scene_record_clear = 44;
    public const int on_scene_record_grid = 45;
    public const int on_scene_record_remove_row = 46;
    public const int on_scene_record_single_grid = 47;
    public const int on_server_msg_version = 48;
    public const int on_set_encode = 49;
    public const int on_set_verify = 50;
    public const int on_speech = 51;
    public const int on_system_info = 52;
    public const int on_terminate = 53;
    public const int on_un_link = 54;
    public const int on_view_add = 55;
    public const int on_view_change = 56;
    public const int on_view_object_property = 57;
    public const int on_view_object_property_change = 58;
    public const int on_view_property = 59;
    public const int on_view_record_add_row = 60;
    public const int on_view_record_clear = 61;
    public const int on_view_record_grid = 62;
    public const int on_view_record_remove_row = 63;
    public const int on_view_record_single_grid = 64;
    public const int on_view_remove = 65;
    public const int on_viewobj_record_add_row = 66;
    public const int on_viewobj_record_clear = 67;
    public const int on_viewobj_record_grid = 68;
    public const int on_viewobj_record_remove_row = 69;
    public const int on_viewobj_record_single_grid = 70;
    public const int on_warning = 71;
    public const int on_world_info = 72;
}

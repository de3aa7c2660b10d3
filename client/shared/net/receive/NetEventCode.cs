namespace ClientNet;

/// <summary>
/// Codes of the callbacks of the game connection. 9 to 12 come from the socket, the others from
/// <see cref="GameReceiver"/> when it has read a message. A view is a list that the server keeps for the player, such
/// as their heroes. A "viewobj" is one item in it, and a record is a table of an object. In the codes of records a grid
/// means a cell of the table, in all others a map that is divided into cells. The game only listens to some of these
/// events.
/// </summary>
public static class NetEventCode
{
    /// <summary>Several objects have appeared in the scene. Value: their number.</summary>
    public const int on_add_more_object = 1;
    public const int on_add_object = 2;

    /// <summary>Several objects have begun to move. Value: their number.</summary>
    public const int on_all_dest = 3;

    /// <summary>Several objects have begun to move, on a map with cells. Value: their number.</summary>
    public const int on_all_dest_grid = 4;

    /// <summary>Properties of several objects have changed. Value: the number of objects.</summary>
    public const int on_all_prop = 5;

    /// <summary>An object is about to be removed from the scene.</summary>
    public const int on_before_remove_object = 6;

    /// <summary>The server has sent a ticket with which the client can log in without the password.</summary>
    public const int on_charge_validstring = 7;
    public const int on_clear_menu = 8;

    /// <summary>The connection has been closed.</summary>
    public const int on_close = 9;

    /// <summary>No message has arrived for too long, so the connection counts as broken.</summary>
    public const int on_connect_block = 10;
    public const int on_connect_fail = 11;
    public const int on_connected = 12;
    public const int on_create_view = 13;
    public const int on_custom = 14;
    public const int on_delete_view = 15;

    /// <summary>The player has entered a scene. Values: the player's id and the number of properties.</summary>
    public const int on_entry_scene = 16;

    /// <summary>The server has sent an error, for example because it refused the login. Value: its code.</summary>
    public const int on_error_code = 17;
    public const int on_exit_scene = 18;
    public const int on_from_gmcc = 19;

    /// <summary>Not in use.</summary>
    public const int on_idle = 20;

    /// <summary>The position of an object that moves with another one has changed.</summary>
    public const int on_link_move = 21;

    /// <summary>An object now moves with another one.</summary>
    public const int on_link_to = 22;

    /// <summary>An object stands at a new place.</summary>
    public const int on_location = 23;
    public const int on_location_grid = 24;
    public const int on_login_succeed = 25;
    public const int on_menu = 26;

    /// <summary>An object has begun to move.</summary>
    public const int on_moving = 27;
    public const int on_moving_grid = 28;

    /// <summary>The answer to a message that measures the connection's delay.</summary>
    public const int on_msg_tracert = 29;

    /// <summary>Properties of an object have changed. Values: the object and the number of properties.</summary>
    public const int on_object_property = 30;

    /// <summary>
    /// One property of an object, a scene or a view has changed. Values: the object and the name of the
    /// property.
    /// </summary>
    public const int on_object_property_change = 31;

    /// <summary>The server has sent the names and types of all properties.</summary>
    public const int on_property_table = 32;

    /// <summary>The player has to wait before entering. Values: queue, position, players ahead.</summary>
    public const int on_queue = 33;
    public const int on_record_add_row = 34;
    public const int on_record_clear = 35;

    /// <summary>Cells in a record of an object have changed. Raised once for each message.</summary>
    public const int on_record_grid = 36;
    public const int on_record_remove_row = 37;

    /// <summary>Cells in one row of an object's record have changed. Raised once for each row.</summary>
    public const int on_record_single_grid = 38;

    /// <summary>The server has sent the names and columns of all records.</summary>
    public const int on_record_table = 39;
    public const int on_remove_more_object = 40;
    public const int on_remove_object = 41;
    public const int on_scene_property = 42;
    public const int on_scene_record_add_row = 43;
    public const int on_scene_record_clear = 44;
    public const int on_scene_record_grid = 45;
    public const int on_scene_record_remove_row = 46;
    public const int on_scene_record_single_grid = 47;

    /// <summary>The server's first message, with the addresses for rankings and chat.</summary>
    public const int on_server_msg_version = 48;

    /// <summary>The server has sent the parameters for verifying the client's messages.</summary>
    public const int on_set_encode = 49;
    public const int on_set_verify = 50;
    public const int on_speech = 51;
    public const int on_system_info = 52;
    public const int on_terminate = 53;

    /// <summary>An object no longer moves with another one.</summary>
    public const int on_un_link = 54;
    public const int on_view_add = 55;

    /// <summary>
    /// Two items of a <see cref="GameView"/> have changed places. Values: the number of the view, and both slots.
    /// </summary>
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

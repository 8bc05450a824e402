using Client.Widgets;

namespace Client.DevTools;

/// <summary>Lists the saved accounts, and has a form to save another one.</summary>
static class AccountPage
{
    const int Width = 408;
    const int HalfWidth = Width / 2;

    public static void Build(Node page)
    {
        var name = page.DebugField("name", 0, 0, HalfWidth);
        var userId = page.DebugField("user id", 0, DebugWidgets.LineHeight, HalfWidth);
        var accessCode = page.DebugField("access code", 0, 2 * DebugWidgets.LineHeight, HalfWidth);
        accessCode.IsPassword = true;
        var list = new Node("accounts", page);
        page.DebugButton("keep", HalfWidth + DebugWidgets.Gap, 0, HalfWidth - DebugWidgets.Gap, () =>
        {
            var error = UserDataSettings.Create(name.Value, userId.Value, accessCode.Value);
            Toast.Show(error == "" ? "Success" : error);
            if (error != "") return;
            FillForm("", "", "");
            ShowList();
        });
        page.DebugButton("take the present one", HalfWidth + DebugWidgets.Gap, DebugWidgets.LineHeight, HalfWidth - DebugWidgets.Gap, () =>
            FillForm("", AppModel.User!.getId(), AppModel.User.getAccessCode()));
        ShowList();

        // Puts an account into the form. Saves nothing.
        void FillForm(string newName, string newId, string newCode) =>
            (name.Value, userId.Value, accessCode.Value) = (newName, newId, newCode);

        // Lists all saved accounts again. A tap on one restarts the game with it.
        void ShowList()
        {
            list.DestroyChildren();
            var y = 3 * DebugWidgets.LineHeight + DebugWidgets.Gap;
            foreach (var user in UserDataSettings.Users)
            {
                // An account that cannot be read has been set aside.
                if (LocalDataSaver.LoadUser(user) is not { } profile) continue;
                if (UserDataSettings.IsSelected(profile)) list.DebugText($"{user} (plays)", DebugWidgets.Gap, y + 3, HalfWidth);
                else list.DebugButton(user, 0, y, HalfWidth, () => UserDataSettings.Select(profile));
                list.DebugButton("copy", HalfWidth + DebugWidgets.Gap, y, 90, () =>
                    FillForm(user, profile.getId(), profile.getAccessCode()));
                list.DebugButton("remove", HalfWidth + 100, y, 90, () =>
                {
                    LocalDataSaver.RemoveUser(user);
                    ShowList();
                });
                y += DebugWidgets.LineHeight;
            }
        }
    }
}

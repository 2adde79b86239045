-- A picture that a lesson shows. The key to go on comes when there was time to look.
local panel, view = Panel("NoviceTeaching", {
  panel = "Canvas/Panel",
  picture = "Canvas/Panel/Picture",
  main = "Canvas/Panel/Main",
})

function panel.SetImg(picture, width, height)
  view.picture:Get(Image).Sprite = picture
  view.picture.Placement.SizeDelta = Vec2.New(width, height)
end

function panel.EnableClose() view.main.Active = true end

function panel.clicks.main()
  panel.Close()
  LuaHelper.NotifyNoviceTeachingPanelClose()
end
